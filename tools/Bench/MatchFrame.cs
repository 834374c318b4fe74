using System.Diagnostics;

namespace Brelta.Bench;

static class MatchFrame
{
    /// <summary>A frame while a pawn walks half round the board, drawn at 1080×1920.</summary>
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

        var (clock, frames) = (Stopwatch.StartNew(), 0);
        for (; stage.playerList[0].isMoving; frames++)
            host.PlayFrame();
        return clock.Elapsed.TotalMilliseconds / frames;
    }
}
