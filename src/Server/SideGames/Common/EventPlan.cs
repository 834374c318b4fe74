using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>One event of content/server/side-games.json. A game's own figures go into a class that derives from this.</summary>
public class EventPlan
{
    [JsonConverter(typeof(ExactName<DayOfWeek>))]
    public required DayOfWeek startsOn;

    /// <summary>Players abroad don't get it.</summary>
    public bool homeOnly;

    public int fromLevel;
    public Goods entry = new();

    /// <summary>An address, or the name of one of the <see cref="WebFiles"/>.</summary>
    public string? logo, banner;

    /// <summary>Goes to the client as it stands: texts, labels and whatever else needs no arithmetic.</summary>
    public JsonObject wire = [];

    /// <summary>The progress that each milestone of a side game takes, and beside it what the milestone pays.</summary>
    public int[] milestones = [];
    public Goods[] rewards = [];
}
