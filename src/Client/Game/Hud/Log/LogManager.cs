namespace Brelta.Client;

/// <summary>What happened in the match, line by line. At most one line offers a tile for sale.</summary>
public class LogManager : Node
{
    readonly HashSet<int> offeredTiles = [];

    public static LogManager? Instance => Single<LogManager>.Current;

    /// <summary>A line was added.</summary>
    public event Action<LogEntry>? Added;

    protected override void OnCreated()
    {
        if (!Single<LogManager>.TryClaim(this))
            Destroy();
    }

    /// <summary>False when the tile is already offered for sale in another line.</summary>
    public bool AddLog(logType type, int value, Player sender, string? city = null, Player? receiver = null, Tile? tile = null)
    {
        if (type == logType.OfferSell && tile is not null && !offeredTiles.Add(tile.GetId()))
            return false;
        Added?.Invoke(new LogEntry(type, value, sender, city ?? tile?.GetName(), receiver, tile));
        return true;
    }

    public bool HasLogForOfferTile(int tileId) => offeredTiles.Contains(tileId);

    /// <summary>The offer is over.</summary>
    public void DestroyLogForOfferTile(int tileId) => offeredTiles.Remove(tileId);
}

public readonly record struct LogEntry(logType Type, int Value, Player Sender, string? City, Player? Receiver, Tile? Tile);
