namespace Brelta.Client;

// Lines that no longer hold: an offer that has ended may be made again.
public sealed partial class LogManager
{
    public bool HasLogForOfferTile(int tileId) => entries.Exists(record => record.OfferTileId == tileId && tileId != NoTile);

    public bool HasLogWithKey(string key) => entries.Exists(record => record.DedupeKey == key);

    /// <summary>Removes the line of a tile whose offer is over.</summary>
    public void DestroyLogForOfferTile(int tileId)
    {
        if (tileId < 0)
            return;
        entries.RemoveAll(record => record.OfferTileId == tileId);
        if (activeLog.Live()?.offerTileId == tileId)
            DismissActiveLog();
    }

    [Spare]
    public void DestroyLogByKey(string key)
    {
        if (key == "")
            return;
        entries.RemoveAll(record => record.DedupeKey == key);
        if (activeLog.Live()?.dedupeKey == key)
            DismissActiveLog();
    }

    /// <summary>Forgets the offers that ended while this device was away.</summary>
    /// <param name="snapshotTileIds">The tiles that are still for sale.</param>
    public void RemoveMarketplaceLogsNotInSnapshot(IReadOnlySet<int>? snapshotTileIds)
    {
        if (snapshotTileIds is null)
            return;
        foreach (var tileId in entries.Select(record => record.OfferTileId).Distinct().ToArray())
        {
            if (!snapshotTileIds.Contains(tileId))
                DestroyLogForOfferTile(tileId);
        }
    }

    public void ClearLogs()
    {
        DismissActiveLog();
        entries.Clear();
    }

    /// <summary>Forgets the lines of this match before another one begins.</summary>
    public void Reset()
    {
        ClearLogs();
        lastLogId = 0;
    }
}
