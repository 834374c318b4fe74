namespace Brelta.Server;

/// <summary>
/// A match that the server runs: it takes a request or the passing of time, and gives messages. In every phase one step is
/// on its agenda, which it takes by itself when nobody else does, so nobody can hold it up. It knows no socket and no account.
/// </summary>
public sealed partial class LiveMatch
{
    readonly IMatchHost host;
    readonly Random random;
    readonly Agenda agenda = new();

    /// <param name="players">In the order of turns. Partners sit face to face.</param>
    public LiveMatch(string id, GameMode mode, IReadOnlyList<PlayerRecord> players, IMatchHost host, Random random)
    {
        Id = id;
        Mode = mode;
        this.host = host;
        this.random = random;
        var board = BoardData.For(GameModeDifficultyRules.GetDefaultDifficulty(mode));
        Board = new MatchBoard(board);
        Luck = new MatchLuck(random);
        MatchWallet[] teams = [new(2 * board.StartMoney), new(2 * board.StartMoney)];
        Seats =
        [
            .. players.Select((player, index) => IsInTeams
                ? new MatchSeat(index, player.UserId, player.bot, side: index % 2 + 1, teams[index % 2])
                : new MatchSeat(index, player.UserId, player.bot, side: 0, new MatchWallet(board.StartMoney))),
        ];
        Turn = new MatchTurn(Seats[random.Next(Seats.Count)]);
        Schedule(MatchPhase.Players, In(Pace.ToJoin), GiveUp);
    }

    public string Id { get; }

    public GameMode Mode { get; }

    public IReadOnlyList<MatchSeat> Seats { get; }

    public MatchBoard Board { get; }

    public MatchLuck Luck { get; set; }

    public MatchPhase Phase { get; private set; }

    public MatchTurn Turn { get; private set; }

    public bool IsInTeams => GameModeDifficultyRules.IsTwoVsTwo(Mode);

    /// <summary>When <see cref="RunDue"/> next has something to do.</summary>
    public DateTimeOffset? NextDue => agenda.NextDue;

    IEnumerable<MatchSeat> Solvent => Seats.Where(seat => !seat.IsBroke);

    public MatchSeat? SeatOf(string userId) => Seats.FirstOrDefault(seat => seat.UserId == userId);

    public void RunDue() => agenda.RunUntil(host.Now);

    /// <summary>Tells a player how a side game has come on.</summary>
    public void SendFeedback(MatchSeat seat, object feedback) => Send(seat, OpCodes.MinigameMatchFeedback, feedback);

    /// <summary>Marks a destination as visited, for everybody and for the rest of the match.</summary>
    public void MarkTourismEntered(MatchTile tile)
    {
        tile.IsTourismEntered = true;
        SendAll(OpCodes.IranTourismTileEntered, new FlatKeys { ["id"] = tile.id });
    }

    void Send(MatchSeat seat, long opCode, object message) => host.Send([seat], opCode, Json(message));

    void SendAll(long opCode, object message) => host.Send(Seats, opCode, Json(message));

    void SendOthers(MatchSeat seat, long opCode, object message) => host.Send(Seats.Where(other => other != seat), opCode, Json(message));

    static string Json(object message) => ServerJson.Write(message is FlatKeys flat ? flat.Texts : message);
}
