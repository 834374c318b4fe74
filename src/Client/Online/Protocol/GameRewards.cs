namespace Brelta.Client;

/// <summary>What a player earned in a match. The field names are the server's keys.</summary>
public sealed class GameRewards
{
    /// <summary>For <see cref="building_remaining_drava"/>: the server said nothing about it.</summary>
    public const int NotReported = -1;

    public int coins;
    public int cups;
    public int xp;

    /// <summary>The levels that were reached.</summary>
    public List<int> levelUps = [];

    public int puzzle_granted_count;
    public List<string>? puzzle_granted_piece_ids;

    /// <summary>What is left of the money for the tower of the building event.</summary>
    public int building_remaining_drava;
}
