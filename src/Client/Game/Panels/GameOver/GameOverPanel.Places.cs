namespace Brelta.Client;

// Who stands where. Two against two, the other panel decides this in its own way.
public partial class GameOverPanel
{
    /// <summary>The place counted from 1, as some servers count from 0.</summary>
    public static int NormalizeFourPlayerRank(int rank) => rank == 0 ? 1 : rank;

    /// <summary>The server's place, else the one in the list.</summary>
    public static int ResolvePlacementRank(Player seat, int fallbackIndex, IReadOnlyDictionary<Player, int>? serverRanks) =>
        serverRanks?.GetValueOrDefault(seat) is > 0 and var rank ? rank : fallbackIndex + 1;

    public static List<Player> SortFourPlayerStandings(IReadOnlyList<Player> seats, IReadOnlyDictionary<Player, int>? serverRanks) =>
    [
        .. seats.Index()
            .OrderBy(entry => ResolvePlacementRank(entry.Item, entry.Index, serverRanks))
            .ThenBy(entry => entry.Item.config.playerIndex)
            .Select(entry => entry.Item),
    ];

    /// <summary>The richest first. No match is decided by it.</summary>
    [Spare]
    public static List<Player> SortPlayersByMoney(IEnumerable<Player> seats) =>
        [.. seats.OrderByDescending(seat => seat.config.money).ThenBy(seat => seat.config.playerIndex)];

    protected virtual List<Player> OrderPlayersForDisplay(IReadOnlyList<Player> players, IReadOnlyDictionary<Player, int>? serverRanks, GameOverResult? myResult) =>
        SortFourPlayerStandings(players, serverRanks);

    protected virtual int ResolveRewardRank(Player seat, int slotIndex, IReadOnlyDictionary<Player, int>? serverRanks, GameOverResult? myResult) =>
        ResolvePlacementRank(seat, slotIndex, serverRanks);

    protected virtual PlayerColorType GetPlayerDisplayColor(Player seat) => seat.config.playerColorType;

    static bool IsSameAsLocalPlayer(Player seat) => seat.isThisPlayer || (GameManager.Instance?.thisPlayer is { } local
        && (seat == local || (seat.GetThisPlayerUserId != "" && seat.GetThisPlayerUserId.Equals(local.GetThisPlayerUserId, StringComparison.OrdinalIgnoreCase))));
}
