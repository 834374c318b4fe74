namespace Brelta.Client;

/// <summary>A match of this device that was left before its end, as it lies in its file.</summary>
public abstract class SavedMatch
{
    // Each kind of file has these two in a place of its own.
    public abstract GameMode GameMode { get; set; }
    public abstract string? MatchId { get; set; }

    /// <summary>In the order of the seats, the player of this device first.</summary>
    public List<string> PlayerIds = [];

    public MatchmakingUserData? PlayersData;

    /// <summary>Whose match it is; null when nobody was logged in. Accounts have UUIDs, so it fits into the name of a file.</summary>
    public string? AccountId => PlayerIds is [var own, ..] && Guid.TryParseExact(own, "D", out _) ? own : null;

    /// <summary>Board, purses and turn, as <see cref="GameManager"/> writes them.</summary>
    public Dictionary<string, string>? GameData;
}
