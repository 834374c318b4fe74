namespace Brelta.Client;

/// <summary>
/// The auctions of a match. A seat that lands on an auction tile may offer it to everybody instead of buying it; all seats
/// raise in fixed steps against a countdown that each raise restores. In fake-online matches the device runs them, bots
/// included; online the server does, and the device asks it, shows its answers and waits for its result.
/// </summary>
public sealed partial class AuctionManager : Node
{
    readonly HashSet<int> auctionTileIds = [];
    GameManager? owner;
    BoardManager? board;
    IReadOnlyList<Player> playerList = [];
    bool isOnline;

    public int minAuctionTiles = AuctionRules.MinTiles;
    public int maxAuctionTiles = AuctionRules.MaxTiles;
    public int bidStep = AuctionRules.BidStep;

    public AuctionState? currentAuction;

    public bool IsAuthority => !isOnline;

    public bool HasActiveAuction => currentAuction is not null;

    public int CurrentTileId => currentAuction?.Tile.GetId() ?? -1;

    public int EntryCost => bidStep;

    Player? LocalPlayer => owner?.thisPlayer;

    public void Initialize(GameManager owner, BoardManager board, IReadOnlyList<Player> playerList, bool isOnline)
    {
        this.owner = owner;
        this.board = board;
        this.playerList = playerList;
        this.isOnline = isOnline;
        auctionTileIds.Clear();
    }

    public bool IsAuctionTile(int tileId) => auctionTileIds.Contains(tileId);

    /// <summary>Whether it can be put up for auction: nobody holds it, and it belongs to the auction tiles of the match.</summary>
    public bool IsAuctionEligibleTile(Tile? tile)
    {
        if (!IsFree(tile))
            return false;
        if (tile!.IsAuctionCandidate)
            auctionTileIds.Add(tile.GetId());
        return IsAuctionTile(tile.GetId());
    }

    static bool IsFree(Tile? tile) => tile is { HasOwner: false, IsBankOwnedForSale: false };

    /// <summary>Chooses the auction tiles of a match that this device decides.</summary>
    public void SelectTilesAndSend()
    {
        if (owner?.isFakeOnline != true)
            return;
        ApplyAuctionTileSelection(SelectRandomAuctionTiles());
        LocalPlayer?.SendAuctionTilesSelection(auctionTileIds);
    }

    List<int> SelectRandomAuctionTiles()
    {
        var free = (board?.GetPropertyTiles() ?? []).Where(tile => !tile.HasAnyOwnerConfig).Select(tile => tile.GetId()).ToArray();
        Host.Random.Shuffle(free);
        return [.. free.Take(Math.Max(1, Host.Random.Next(minAuctionTiles, maxAuctionTiles + 1)))];
    }

    /// <summary>Makes these the auction tiles of the match, as far as nobody holds them.</summary>
    public void ApplyAuctionTileSelection(IEnumerable<int>? tileIds)
    {
        var selected = (tileIds ?? []).ToHashSet();
        foreach (var id in auctionTileIds.Where(id => !selected.Contains(id)))
            board?.UpdateForAuction(id, false);
        auctionTileIds.Clear();
        board?.ApplyEffectiveAuctionCandidates(selected.ToDictionary(id => id, _ => true));
        auctionTileIds.UnionWith(selected.Where(id => IsFree(board?.GetTileById(id))));
    }

    /// <summary>Reads the auction tiles of the match from the marks on the tiles, which a snapshot has set.</summary>
    public void SyncAuctionTileIdRegistryFromBoard()
    {
        auctionTileIds.Clear();
        auctionTileIds.UnionWith((board?.GetAllTiles() ?? []).Where(tile => tile.IsAuctionCandidate).Select(tile => tile.GetId()));
    }

    /// <summary>Every purchase takes the tile out of the auctions.</summary>
    public void HandleTileBought(Tile tile)
    {
        auctionTileIds.Remove(tile.GetId());
        tile.SetAuctionCandidate(false);
    }

    /// <summary>The clock of the seat that started an auction stands still, from the request to the result.</summary>
    public bool ShouldFreezeTurnTimerFor(Player? player) =>
        player is not null && (player == currentAuction?.Initiator || player == awaitingServerAuctionTurnTimerPlayer);

    void PauseTurnTimers(Player player)
    {
        player.PauseTurnTimer();
        if (owner?.currentPlayer is { } current && current != player)
            current.PauseTurnTimer();
    }

    /// <summary>Tells the person at this device why something can't be done.</summary>
    static bool Refuse(string reason, Player? player, bool serverMessage = false)
    {
        if (player?.isThisPlayer == true && !serverMessage)
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reason));
        return false;
    }
}
