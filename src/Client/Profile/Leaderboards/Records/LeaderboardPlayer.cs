namespace Brelta.Client;

public class LeaderboardPlayer
{
    public string? display_name;

    /// <summary>The player's record; an empty one where the server sent none.</summary>
    public PlayerInfo metadata = new();

    public int rank;
    public int score;
    public string? username;
    public string? userId;

    /// <summary>A row is drawn from the record alone, which doesn't say whose it is.</summary>
    public void CopyNamesIntoRecord()
    {
        metadata.playerName = display_name;
        metadata.username = username;
        metadata.UserId = userId;
    }
}
