namespace Brelta.Client;

/// <summary>
/// Now and then a property that nobody holds is sold at a discount. The device chooses it in matches that it decides
/// itself; online the server does, and the device shows it.
/// </summary>
public sealed class TileDiscountManager : Node
{
    readonly DiscountSchedule schedule = new();

    public BoardManager? boardManager;

    static GameManager? Manager => GameManager.Instance;

    BoardManager? Board => boardManager ?? Manager?.boardManager;

    static TileDiscountPanel? discountPanel => GameUICache.GetOrLoadSync<TileDiscountPanel>();

    public int roundsUntilNextDiscount => schedule.RoundsUntilNext;

    [Spare]
    public int totalRoundsCompleted => schedule.RoundsCompleted;

    public void SyncDiscountState(int roundsUntilNextDiscount, int totalRoundsCompleted)
    {
        schedule.RoundsUntilNext = roundsUntilNextDiscount;
        schedule.RoundsCompleted = totalRoundsCompleted;
    }

    /// <summary>Counts a round. When a discount is due, it has been announced by the time this ends.</summary>
    public async Task<(int? TileId, int Percentage)> OnRoundCompletedAsync()
    {
        if (!schedule.CompleteRound(Host.Random) || GetUnboughtStreetTiles() is not { Count: > 0 } candidates)
            return (null, 0);
        var tile = candidates[Host.Random.Next(candidates.Count)];
        await ApplyTileDiscount(tile.GetId(), DiscountSchedule.Percentage, serverMessage: false);
        return (tile.GetId(), DiscountSchedule.Percentage);
    }

    /// <summary>Every property that nobody holds, marked neither for an auction nor by another discount.</summary>
    public List<Tile> GetUnboughtStreetTiles() =>
        [.. (Board?.GetPropertyTiles() ?? []).Where(tile => tile is { HasAnyOwnerConfig: false, HasDiscount: false, IsAuctionCandidate: false })];

    /// <summary>Ends when the announcement is over. The turn clocks stand still meanwhile; the next turn starts them again.</summary>
    public async Task ApplyTileDiscount(int tileId, int discountPercentage, bool serverMessage)
    {
        if (Board?.GetTileById(tileId) is not { } tile || (serverMessage && tile.HasDiscount))
            return;
        // The server has not heard of this purchase, or it would have nothing to discount.
        if (serverMessage && tile.owner is { } buyer && buyer.HasPendingPredictedBuy(tileId))
            buyer.RollbackPendingPredictedBuyIfAny();
        Manager?.PauseAllActiveTurnTimers();
        // The stamp of the announcement puts the sticker on the tile.
        tile.ApplyDiscount(discountPercentage, showSticker: false);
        if (discountPanel is { } panel)
        {
            var shown = new TaskCompletionSource();
            panel.ShowForTile(tile, shown.SetResult);
            await shown.Task;
        }

        // The stamp may never have come down.
        tile.ShowDiscountStickerNow();
    }
}
