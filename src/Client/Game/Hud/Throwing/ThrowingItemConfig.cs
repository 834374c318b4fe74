namespace Brelta.Client;

/// <summary>One thing that players throw at each other, as content/throwing-items.json describes it.</summary>
public sealed record ThrowingItemConfig
{
    /// <summary>The number under which the server counts its tickets. Below zero, its place in the list stands for it.</summary>
    public int id { get; set; } = -1;

    /// <summary>The name under which reports list it.</summary>
    public string itemName { get; set; } = "";

    /// <summary>The name of its picture.</summary>
    public required string sprite { get; init; }

    /// <summary>In coins, for a player without a ticket.</summary>
    public int price { get; init; }

    public ThrowLanding landing { get; init; }

    /// <summary>The colour of what runs out of it.</summary>
    public string juice { get; set; } = "#FFFFFF";

    /// <summary>The colour of what lies in the middle of that. Nothing else is left of such a thing.</summary>
    public string? yolk { get; init; }

    /// <summary>The picture that it becomes when it explodes.</summary>
    public string? becomes { get; init; }

    /// <summary>The pictures that fly apart when it lands.</summary>
    public string[] scatter { get; set; } = [];

    /// <summary>Empty when it makes no sound.</summary>
    public string startSoundName { get; set; } = "";

    public string destinationSoundName { get; set; } = "";

    public double destinationSoundDelay { get; init; }
}
