using System.Text;
using Brelta.Client;
using Brelta.Rules;
using Nakama;

namespace Brelta.Testbed;

/// <summary>
/// Watches one game in an online match. A start of turn would put right whatever is wrong, so it looks just before: wallets,
/// pawns and tiles must equal the server's already, and every payment of the turn must have been shown once.
/// </summary>
public sealed class TableAudit(OnlinePlayer player)
{
    /// <summary>Within so many seconds a request is answered, on the slowest line too.</summary>
    const double RoundTrip = 3;

    static readonly Dictionary<long, logType> lineOf = new()
    {
        [OpCodes.BuyTile] = logType.Purchase,
        [OpCodes.RentTile] = logType.Rent,
        [OpCodes.PayTax] = logType.Tax,
        [OpCodes.BreakWithMoney] = logType.JailBreak,
        [OpCodes.PassGo] = logType.GoReward,
        [OpCodes.PayForChance] = logType.LooseMoneyByChance,
        [OpCodes.RecieveForChance] = logType.GetMoneyByChance,
        [OpCodes.MoveForChance] = logType.MoveByChance,
        [OpCodes.AuctionResolved] = logType.Auction,
        [OpCodes.BuildHouse] = logType.BuildBuilding,
        [OpCodes.BuildHotel] = logType.BuildBuilding,
        [OpCodes.SellDevelopment] = logType.SellBuilding,
        [OpCodes.PutTileInLoan] = logType.PutTileInLoan,
        [OpCodes.PayLoan] = logType.PayTileLoan,
        [OpCodes.PurchaseTileResult] = logType.Trade,
    };

    readonly List<logType> told = [], shown = [];
    readonly Device game = player.Game;
    ISocket? socket;
    double lastChangeAt, snapshotAt = double.NaN;
    LogManager? log;

    /// <summary>A payment that breaks a seat has no line of its own.</summary>
    bool sawBankruptcy;

    /// <summary>Another seat's rent for this utility may show as soon as its die lies.</summary>
    string? utilityRolledFor;

    public List<string> Faults { get; } = [];

    public int TurnsChecked { get; private set; }

    /// <summary>The game has missed something, so the next start of turn may well put it right.</summary>
    public bool ExpectsHealing { get; set; }

    /// <summary>Until then the game still shows what went on while it was frozen. A turn that begins meanwhile is checked together with the next.</summary>
    public double IsBehindUntil { get; set; }

    /// <summary>To be called now and then: a game gets a new socket with every connect, and a new log with every match.</summary>
    public void Follow()
    {
        game.TakeThread();
        if (ServiceLocator.HasService<NakamaConnection>() && game.Get<NakamaConnection>().Socket is { } present && present != socket)
        {
            ExpectsHealing |= socket is not null || game.Get<NetworkGameManager>().IsSceneRejoinFlow;
            socket = present;
            present.ReceivedMatchState += Hear;
        }

        if (LogManager.Instance is { } current && current != log)
        {
            log = current;
            current.Added += line => Note(line.Type, shown);
        }
    }

    void Hear(IMatchState message)
    {
        var keys = JsonNode.Parse(Encoding.UTF8.GetString(message.State))!.AsObject();
        // What a test has sent once more happened only once.
        if (lineOf.TryGetValue(message.OpCode, out var line) && $"{keys["success"]}" != "false" && !keys.ContainsKey("echo"))
            Note(line, told);
        // An answer with the wallets takes back what was shown ahead of it, but its line has been seen.
        if (message.OpCode == OpCodes.ActionResult && keys.Any(entry => MatchPlayerIdentity.IsPlayerSnapshotKey(entry.Key)) && (string?)keys["actionOpCode"] is { } asked
            && long.Parse(asked) is (OpCodes.BuyTile or OpCodes.RentTile) and var takenBack
            && shown.Count(line => line == lineOf[takenBack]) > told.Count(line => line == lineOf[takenBack]))
            shown.Remove(lineOf[takenBack]);
        if (message.OpCode == OpCodes.TossDice && (string?)keys["userId"] != game.UserId)
            utilityRolledFor = (string?)keys["publicServiceRentTileId"];
        // The loan prevents a rent that was shown already.
        if (message.OpCode == OpCodes.PutTileInLoan && (string?)keys["id"] == utilityRolledFor && !told.Contains(logType.Rent))
            shown.Remove(logType.Rent);
        sawBankruptcy |= keys.ContainsKey("isBroke");
        // Who is back has a true table from the snapshot on.
        if (keys.ContainsKey("reconnectSnapshot"))
        {
            BeginTurn();
            snapshotAt = game.World.Seconds;
        }

        if (lineOf.ContainsKey(message.OpCode) || message.OpCode == OpCodes.MatchLogEvent)
            lastChangeAt = game.World.Seconds;
        if (message.OpCode != OpCodes.StartTurn || keys.ContainsKey("rejoinSync"))
            return;
        // The game is ahead of the server, or has not yet come to the message before this one. The next turn counts for both.
        if (game.World.Seconds < IsBehindUntil || game.World.Seconds < player.LastErrandAt + RoundTrip || game.World.Seconds == lastChangeAt)
            return;
        // A walk that came in the frozen window can last longer than that, most of all one that ends in jail.
        var wasBehind = IsBehindUntil > 0;
        IsBehindUntil = 0;
        if (wasBehind && GameManager.Instance?.playerList.Exists(seat => seat.isMoving || seat.isGoinToJail) == true)
            return;
        // A purchase that has crossed the end of the turn is about to be taken back.
        ExpectsHealing |= GameManager.Instance?.thisPlayer?.HasPendingPredictedBuy() == true;
        if (!ExpectsHealing && GameManager.Instance is { gameStarted: true } match && !match.networkGameManager.IsReconnectGameplayBlocked)
        {
            TurnsChecked++;
            Faults.AddRange(Differences(match, keys).Concat(MiscountedLines()).Concat(WrongPurse(match.thisPlayer!)).Select(fault => $"{game.World.Seconds:0.00} s, {game.Name}: {fault}"));
        }

        BeginTurn();
    }

    /// <summary>A trade in the snapshot's own frame counts neither as told nor as shown: it may be shown or only be news of the snapshot.</summary>
    void Note(logType line, List<logType> lines)
    {
        if (line != logType.Trade || game.World.Seconds != snapshotAt)
            lines.Add(line);
    }

    void BeginTurn()
    {
        ExpectsHealing = false;
        sawBankruptcy = false;
        utilityRolledFor = null;
        told.Clear();
        shown.Clear();
    }

    static IEnumerable<string> Differences(GameManager match, JsonObject server)
    {
        foreach (var (key, value) in match.boardManager!.GetTileData().Where(tile => !Agrees(tile.Value, (string?)server[tile.Key])))
            yield return $"{key} is {value}, on the server {server[key]}";
        foreach (var seat in match.playerList)
        {
            SeatSnapshot.TryRead((string?)server[SeatSnapshot.KeyOf(seat.GetThisPlayerUserId, 0)], out var wanted);
            var own = seat.Describe();
            if (own.Money != wanted.Money || own.IsBroke != wanted.IsBroke || (!own.IsBroke && (own.PawnTileId, own.IsInJail, seat.isMoving) != (wanted.PawnTileId, wanted.IsInJail, false)))
                yield return $"{seat.GetThisPlayerUserId} is {own.Value}{(seat.isMoving ? " and walking" : "")}, on the server {wanted.Value}";
        }
    }

    /// <summary>The seat pays from a copy of what the player's record holds, which follows once the payment is answered.</summary>
    IEnumerable<string> WrongPurse(Player me)
    {
        var shown = me.config.playerInfo;
        var held = game.Get<AllData>().thisPlayer!;
        if (!me.IsPaying && (shown.coin, shown.gem, shown.ticketInventory.reroll, shown.ticketInventory.redraw) != (held.coin, held.gem, held.ticketInventory.reroll, held.ticketInventory.redraw))
            yield return $"the purse of the match differs: {shown.coin} coins and {shown.gem} gems for {held.coin} and {held.gem}, or another number of tickets";
    }

    /// <summary>An entry ends with the tourism mark. A traveller's device also sets it by itself, and on any tile; only a missing one is a fault.</summary>
    static bool Agrees(string own, string? server) => own == server || (own is [.. var rest, '1'] && $"{rest}0" == server);

    IEnumerable<string> MiscountedLines() =>
        from type in lineOf.Values.Distinct()
        let times = (Told: told.Count(line => line == type), Shown: shown.Count(line => line == type))
        where times.Shown > times.Told || (times.Shown < times.Told && !sawBankruptcy)
        select $"{type} happened {times.Told} times and was shown {times.Shown} times";
}
