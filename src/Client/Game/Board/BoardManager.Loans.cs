namespace Brelta.Client;

// The loans, kept apart from the tiles: they outlive a reset of the board and snapshots that don't mention them.
public partial class BoardManager
{
    /// <summary>Tiles that were last said to be in loan. A tile without a loan has no entry.</summary>
    public readonly Dictionary<int, bool> authoritativeLoanByTileId = [];

    public void UpdateTileLoan(int tileId, bool isInLoan, bool animate)
    {
        RecordAuthoritativeLoanState(tileId, isInLoan);
        ApplyTileLoanVisual(tileId, isInLoan, animate);
    }

    public void RecordAuthoritativeLoanState(int tileId, bool inLoan)
    {
        if (inLoan && tileId >= 0)
            authoritativeLoanByTileId[tileId] = true;
        else
            authoritativeLoanByTileId.Remove(tileId);
    }

    public void ApplyTileLoanVisual(int tileId, bool isInLoan, bool animateVisual) => GetTileById(tileId)?.SetLoanState(isInLoan, animateVisual);

    public void CaptureLiveLoansIntoRegistry()
    {
        foreach (var id in CaptureTilesInLoan().Keys)
            RecordAuthoritativeLoanState(id, true);
    }

    public Dictionary<int, bool> CaptureTilesInLoan() => tiles.Where(tile => tile.IsInLoan).ToDictionary(tile => tile.GetId(), _ => true);

    /// <summary>Adds what a snapshot leaves out. What it says, holds.</summary>
    public void MergeAuthoritativeLoansIntoSnapshot(Dictionary<int, bool>? tileLoans)
    {
        foreach (var id in authoritativeLoanByTileId.Keys)
            tileLoans?.TryAdd(id, true);
    }

    /// <summary>Shows the known loans again; it never ends one.</summary>
    public void ApplyAuthoritativeLoanRegistry(IReadOnlyDictionary<int, bool>? serverTileLoans = null)
    {
        foreach (var id in authoritativeLoanByTileId.Keys)
        {
            if (serverTileLoans?.GetValueOrDefault(id, true) != false)
                ApplyTileLoanVisual(id, true, animateVisual: false);
        }
    }

    public void ReconcileTileLoansFromSnapshot(IReadOnlyDictionary<int, bool>? tileLoans)
    {
        foreach (var (id, inLoan) in tileLoans is { Count: > 0 } ? tileLoans : CaptureTilesInLoan())
        {
            if (tileLoans is { Count: > 0 })
                RecordAuthoritativeLoanState(id, inLoan);
            ApplyTileLoanVisual(id, inLoan, animateVisual: false);
        }
    }

    public void ReconcileAllTileLoanVisuals() => ReconcileTileLoansFromSnapshot(null);

    public void ForceRefreshAllLoanStickers()
    {
        ApplyAuthoritativeLoanRegistry();
        ReconcileAllTileLoanVisuals();
    }
}
