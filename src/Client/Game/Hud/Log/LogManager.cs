namespace Brelta.Client;

/// <summary>
/// The event log: it remembers every line of the match and shows the newest one over the board. At most one line offers a
/// tile for sale.
/// </summary>
public sealed partial class LogManager : Node
{
    readonly List<Record> entries = [];
    int lastLogId;
    Log? activeLog;

    /// <summary>What is remembered of a line.</summary>
    readonly record struct Record(int Id, string? DedupeKey, int OfferTileId = NoTile);

    const int NoTile = -1;

    public static LogManager? Instance => Single<LogManager>.Current;

    /// <summary>Where lines appear. A match that nobody watches has no such place and does without.</summary>
    public LogsSpot? tempLogInsSpot { get; set; }

    /// <summary>A line was added.</summary>
    public event Action<LogEntry>? Added;

    protected override void OnCreated()
    {
        if (!Single<LogManager>.TryClaim(this))
        {
            Destroy();
            return;
        }

        tempLogInsSpot ??= Host.Scenes.Root?.Find<LogsSpot>();
    }

    /// <summary>False when the tile is already offered for sale in another line.</summary>
    /// <param name="value">The money, or how many tiles a pawn moved on.</param>
    /// <param name="city">What it was for; the name of the tile when none is given.</param>
    /// <param name="reconnect">The line is only remembered: it was there before this device came back to the match.</param>
    /// <param name="id">Its number, for such a line.</param>
    /// <param name="fromNetwork">Others know of it already.</param>
    public bool AddLog(logType type, int value, Player? sender, string? city = null, Player? receiver = null, Tile? tile = null, bool reconnect = false, int id = -1, bool fromNetwork = false)
    {
        if (sender is null)
            return false;
        var isOffer = type == logType.OfferSell && tile is not null;
        if (isOffer && HasLogForOfferTile(tile!.GetId()))
            return false;

        var record = new Record(reconnect ? id : lastLogId, isOffer || tile is null ? null : $"{type}*{tile.GetId()}", isOffer ? tile!.GetId() : NoTile);
        Remember(record);
        Added?.Invoke(new LogEntry(type, value, sender, receiver, tile));
        if (reconnect)
            return true;

        if (tempLogInsSpot.IsAlive())
        {
            var text = FormatLog(type, value, city ?? tile?.GetName() ?? "", NameOf(sender), receiver is null ? null : NameOf(receiver), sender.config.playerColorType, receiver?.config.playerColorType);
            ShowSingleLog(text, type, record);
        }

        if (!fromNetwork && sender.isThisPlayer)
            GameManager.Instance?.networkGameManager.SendLog(type, value, sender, city, tile);
        return true;
    }

    /// <summary>Two against two, a whole team has dropped out. Said once for each side.</summary>
    public bool AddTeamBrokeLog(int teamSide)
    {
        var side = TwoVsTwoTeamSides.Normalize(teamSide);
        var key = $"{logType.TeamBroke}*{side}";
        if (HasLogWithKey(key))
            return false;
        var record = new Record(lastLogId, key);
        Remember(record);
        if (tempLogInsSpot.IsAlive())
            ShowSingleLog(FormatTeamBroke(side), logType.TeamBroke, record);
        return true;
    }

    void Remember(Record record)
    {
        entries.Add(record);
        lastLogId = record.Id + 1;
    }

    void ShowSingleLog(string text, logType type, Record record)
    {
        DismissActiveLog();
        activeLog = tempLogInsSpot!.Add(new Log(text, type) { id = record.Id, dedupeKey = record.DedupeKey, offerTileId = record.OfferTileId });
        activeLog.ShowTemporaryLog();
    }

    /// <summary>Takes the shown line away at once.</summary>
    public void DismissActiveLog() => activeLog.Live()?.Destroy();
}
