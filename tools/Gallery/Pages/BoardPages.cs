/*
 * Shows the simple and the difficult board with four seats under a plain GameManager. Match builds
 * the tree and leaves the rest to a Starter node, whose first frame initializes the board and then
 * calls the page's arrange callback.
 */
using System.Numerics;

namespace Brelta.Gallery;

static class BoardPages
{
    static readonly string[] people = ["آرش", "Sara", "Mina", "Kian"];
    static readonly PlayerColorType[] colors = [PlayerColorType.Blue, PlayerColorType.Red, PlayerColorType.Yellow, PlayerColorType.Green];

    /// <summary>A board with four seats in the middle of a match.</summary>
    static Node Match(GameDifficulty difficulty, Action<BoardManager, Player[]> arrange)
    {
        var board = new BoardManager { Place = Place.Center(1020, 1020) };
        // The index in colors becomes the seat's id and also picks its name, so people needs at
        // least as many entries as colors. Id 2, for example, is Yellow and "Mina".
        var seats = colors.Select((color, id) => new Player
        {
            id = id,
            config = new GamePlayerInfo { playerIndex = id, playerColorType = color, playerInfo = new PlayerInfo { playerName = people[id] } },
        }).ToArray();
        var match = new GameManager { playerList = [.. seats], activePlayerCount = seats.Length, boardManager = board };
        match.Add(new Night(), new TilesForSaleManager(), board);
        foreach (var seat in seats)
            match.Add(seat);
        match.Run(() =>
        {
            // The board must be initialized before arrange touches its tiles.
            board.Initialize(canSpendGem: true, difficulty);
            arrange(board, seats);
        });
        return match;
    }

    sealed class Night : Node
    {
        protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, Size.X, Size.Y), new Brush(Look.Night, Look.DeepNight));
    }

    static void Run(this GameManager match, Action work) => match.Add(new Starter(work));

    sealed class Starter(Action work) : Node
    {
        /// <summary>
        /// Delays the work until the node gets its first frame, instead of running it while the
        /// tree is being built.
        /// </summary>
        protected override void OnFirstFrame() => work();
    }

    [Page]
    static Node BoardSimple() => Match(GameDifficulty.Simple, (_, _) => { });

    [Page]
    static Node BoardDifficult() => Match(GameDifficulty.Difficult, (_, _) => { });
}
