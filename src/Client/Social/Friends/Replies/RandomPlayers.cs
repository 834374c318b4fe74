namespace Brelta.Client;

/// <summary>Players whom the server suggests as friends.</summary>
public sealed class RandomPlayers
{
    public List<RandomPlayer?>? random_players;
}

public sealed class RandomPlayer
{
    public string? display_name;
    public PlayerInfo? metadata;
    public string? username;
    public string? userId;
}
