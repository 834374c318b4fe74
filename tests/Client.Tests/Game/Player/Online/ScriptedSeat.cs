namespace Brelta.Client.Tests;

/// <summary>The steps of a turn against a scripted server, taken with real presses.</summary>
public abstract class ScriptedSeat : ScriptedMatch
{
    protected const int StartMoney = 700;
    protected const double DieSeconds = 1.3;

    // Tiles of the board on which four play each for themselves.
    protected const int Street = 2, Chance = 3, Jail = 6, SecondChance = 8, Tax = 15, GoToJail = 18, LastButOne = 22;

    protected static int StreetPrice => TileAt(Street).currentConfig.value;

    protected ScriptedSeat(GameMode mode = GameMode.Online4Player)
    {
        Begin(mode);
        Game.Play(3);
        LogManager.Instance!.Added += Lines.Add;
    }

    /// <summary>The event log; a payment that shows twice stands in it twice.</summary>
    protected List<LogEntry> Lines { get; } = [];

    protected Player Own => Seat(Me);

    protected int LinesOf(logType type) => Lines.Count(line => line.Type == type);

    protected static int Where(Player seat) => seat.pawn.finalTile!.GetId();

    protected static T Panel<T>() where T : GameUIPopup => GameUICache.GetOrLoadSync<T>()!;

    protected string Entry(string userId, int money, int tile = 0, bool inJail = false, bool auto = false) =>
        $"'player_{userId}':'{new SeatSnapshot(money, tile, inJail, false, Seat(userId).config.side, false, auto).Value}'";

    protected static string Landing(int from, int to) => $"'pawnFromTileId':'{from}','landingTileId':'{to}','landingTileType':'{TileAt(to).GetTileType()}'";

    protected static string Card(int id, string type, int value) => $"'chanceCardId':'{id}','chanceType':'{type}','chanceValue':'{value}'";

    /// <summary>The keys of a roll.</summary>
    protected static string Roll(string userId, int from, int face, int seq = 1, string more = "") =>
        $"'userId':'{userId}','amount':'{face}','rollSeq':'{seq}',{Landing(from, (from + face) % Match.boardManager!.tiles.Count)}{(more == "" ? "" : ",")}{more}";

    protected void Say(long opCode, string keys) => Tell(opCode, $"{{{keys}}}");

    protected void Answer(long toOpCode, string keys) => Say(OpCodes.ActionResult, $"'success':'1','actionOpCode':'{toOpCode}',{keys}");

    protected void SayWalk(string userId, int steps, int to, int seq = 1) =>
        Say(OpCodes.Move, $"'userId':'{userId}','amount':'{steps}','rollSeq':'{seq}','landingTileId':'{to}','moveKind':'dice'");

    protected void Press(Node target)
    {
        Game.Press(target);
        Game.Play(0.05);
    }

    /// <summary>Begins the own turn on a tile, and waits until the tray is open.</summary>
    protected void TakeTurn(int on = 0, string more = "", int money = StartMoney)
    {
        GiveTurn(Me, Entry(Me, money, on) + (more == "" ? "" : "," + more));
        Game.Play(0.5);
    }

    protected void RollOwn(int from, int face, int seq = 1, string more = "")
    {
        Press(Own.dice);
        Say(OpCodes.TossDice, Roll(Me, from, face, seq, more));
        Game.Play(DieSeconds);
    }

    /// <summary>Taps the pawn, and waits until it stands and what opens there can be pressed.</summary>
    protected void WalkOwn()
    {
        Press(Own.pawn);
        Game.Play(4);
    }

    protected void LandOn(int tile, string roll = "", string table = "", int money = StartMoney)
    {
        TakeTurn(tile - 2, table, money);
        RollOwn(tile - 2, 2, more: roll);
        WalkOwn();
    }

    /// <summary>The server plays the own turn, and gives it back in a phase.</summary>
    protected void TakeBack(string phase, int from = 0, string table = "", bool inJail = false)
    {
        Say(OpCodes.StartTurn, $"'userId':'ME',{Entry(Me, StartMoney, from, inJail, auto: true)}{(table == "" ? "" : ",")}{table}");
        Game.Play(2.5);
        Assert.False(Own.dice.IsClickable);
        Say(OpCodes.AutoModeExitResult, $"'success':true,'wasInAutoMode':true,'userId':'ME',{phase}");
        Game.Play(phase.Contains("pawnMove'") ? 0.5 : 3);
        Assert.False(Own.autoPlayBanner!.IsVisible);
    }

    /// <summary>Answers the last payment for an extra.</summary>
    protected void AnswerSpending(string keys)
    {
        Game.Play(0.3);
        var request = SentAs(OpCodes.SpendOperationRequest).Last();
        Say(OpCodes.SpendOperationResult, $"'operation':'{request["operation"]}','requestId':'{request["requestId"]}',{keys}");
    }

    protected void SetGems(int gems)
    {
        foreach (var record in new[] { Game.Get<AllData>().thisPlayer!, Own.config.playerInfo })
        {
            record.gem = gems;
            record.ticketInventory.reroll = 0;
            record.ticketInventory.redraw = 0;
        }
    }
}
