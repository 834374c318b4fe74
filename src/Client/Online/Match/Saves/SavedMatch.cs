namespace Brelta.Client;

/// <summary>A match of this device that was left before its end, as it lies in its file.</summary>
public abstract class SavedMatch
{
    public GameMode GameMode;
    public string? MatchId;

    /// <summary>In the order of the seats, the player of this device first.</summary>
    public List<string> PlayerIds = [];

    public MatchmakingUserData? PlayersData;

    /// <summary>Board, purses and turn, as <see cref="GameManager"/> writes them.</summary>
    public Dictionary<string, string>? GameData;
}
