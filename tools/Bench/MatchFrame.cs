using System.Diagnostics;

namespace Brelta.Bench;

static class MatchFrame
{
    /// <summary>A frame with a pawn on its way round the board, drawn at 1080×1920: the middle of a whole walk.</summary>
    [Figure("match-frame-ms")]
    static double Walking()
    {
        using var host = new HeadlessHost(seed: 1);
        var stage = new BoardStage(GameDifficulty.Simple, BoardPages.People);
        host.Root.Add(stage);
        host.Play(1);
        host.Watch();
        var board = stage.boardManager!;
        stage.playerList[0].pawn.MoveAlongTiles(board.tiles, 12, jail: false);

        var frames = new List<double>();
        for (var clock = new Stopwatch(); stage.playerList[0].isMoving;)
        {
            clock.Restart();
            host.PlayFrame();
            frames.Add(clock.Elapsed.TotalMilliseconds);
        }

        frames.Sort();
        return frames[frames.Count / 2];
    }
}
