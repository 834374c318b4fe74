namespace Brelta.Server;

[StoredAs("challenge")]
public sealed class ChallengesProgress : SideGameProgress
{
    /// <summary>Counted from 1.</summary>
    public int tile = 1;

    public int dice;

    /// <summary>The mission's key, the day on which it was drawn, and how far it has come.</summary>
    public string? mission;
    public DateOnly drawnOn;
    public int count;

    /// <summary>The running match that began with this mission. Until its end, midnight brings no other.</summary>
    public string? playedIn;

    /// <summary>The match in which the mission was completed. The next one waits for its end.</summary>
    public string? completedIn;

    /// <summary>The last fake-online game from which stations were reported, and their places on the board.</summary>
    public string? reportedGame;
    public List<int> reportedStations = [];
}
