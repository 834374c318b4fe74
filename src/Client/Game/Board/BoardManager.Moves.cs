namespace Brelta.Client;

// Pawns: where a move ends, and the walks themselves.
public partial class BoardManager
{
    /// <summary>The tile that is marked as the end of the coming move.</summary>
    public Tile? recentDestinationTile;

    int IndexOf(Pawn? pawn) => pawn?.finalTile is { } tile ? tiles.IndexOf(tile) : -1;

    public int CountStepsToTile(Pawn? pawn, int targetTileId) => CountStepsBetweenTileIds(IndexOf(pawn), targetTileId);

    public int CountStepsBetweenTileIds(int fromTileId, int toTileId) => BoardLoop.Steps(fromTileId, toTileId, LoopTileCount);

    public int GetDestinationTileIdForMove(Pawn? pawn, int moveCount) => BoardLoop.Destination(IndexOf(pawn), moveCount, LoopTileCount);

    public Tile? ResolveDestinationTileForMove(Pawn? pawn, int moveCount) => GetTileById(GetDestinationTileIdForMove(pawn, moveCount));

    [Spare]
    public bool IsShowingDestinationForMove(Pawn? pawn, int moveCount) =>
        recentDestinationTile is not null && recentDestinationTile == ResolveDestinationTileForMove(pawn, moveCount);

    public void ShowDestinationForMove(Pawn? pawn, int moveCount, PlayerColorType color)
    {
        if (ResolveDestinationTileForMove(pawn, moveCount) is not { } tile)
            return;
        if (recentDestinationTile != tile)
            HideDestination();
        recentDestinationTile = tile;
        tile.SetAvtiveShowingDestination(true, color);
    }

    public void HideDestination()
    {
        recentDestinationTile?.SetAvtiveShowingDestination(false, PlayerColorType.None);
        recentDestinationTile = null;
    }

    /// <summary>Puts a pawn where every match begins.</summary>
    public void ResetPawn(Pawn pawn) => SetPawn(pawn, 0);

    /// <summary>Puts a pawn on a tile without a walk. A tile that doesn't exist leaves it where it is.</summary>
    public void SetPawn(Pawn pawn, int tileId)
    {
        if (GetTileById(tileId) is not { } tile)
            return;
        pawn.DisownPreTile();
        pawn.SetTile(tile, isfinal: true);
    }

    public void MovePawn(Pawn pawn, int count)
    {
        if (tiles.Count > 0 && count > 0)
            pawn.MoveAlongTiles(tiles, count, jail: false);
    }

    /// <summary>Sends the pawn to jail. It walks forward, even when the jail lies just behind.</summary>
    public void GoToJail(Player player, Pawn pawn)
    {
        if (tiles.Count == 0)
            return;
        var steps = CountStepsToTile(pawn, jailTileIndex);
        player.RegisterJailPathStepCount(steps);
        if (steps > 0)
            pawn.MoveAlongTiles(tiles, steps, jail: true);
        else
            player.OnReachJail();
    }

    public void RefreshAllTilePawnScales()
    {
        foreach (var tile in tiles)
            tile.RefreshPawnScales();
    }

    /// <summary>After a reconnect: finds out anew who stands where.</summary>
    public void RebuildAllTilePawnOccupancy(bool spreadMultiPawnLayout)
    {
        foreach (var tile in tiles)
            tile.ClearPawnOccupancyRegistry();
        foreach (var player in SeatsInPlay.Where(player => player is { isBroke: false, isMoving: false }))
            player.pawn.finalTile?.RegisterPawnForOccupancy(player.pawn);
        RefreshAllTilePawnScales();
        foreach (var tile in spreadMultiPawnLayout ? tiles : [])
            tile.ApplyReconnectMultiPawnLayoutIfNeeded();
    }

    static IEnumerable<Player> SeatsInPlay => gameManager is { } manager ? manager.playerList.Take(manager.activePlayerCount) : [];

    /// <summary>Locks the bars of the jail tile while anybody sits behind them.</summary>
    public void UpdateJailTileAnimation()
    {
        if (GetTileById(jailTileIndex) is not { } jail)
            return;
        jail.SetJailLocked(SeatsInPlay.Any(player => player is { isInJail: true, isBroke: false }));
        jail.UpdatePawnLayers();
    }
}
