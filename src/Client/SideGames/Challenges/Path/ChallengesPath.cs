/*
 * Builds the winding path as tiles on a PathScenery and walks the pawn along it, with the view
 * scrolled after it. Build comes first, with at least one tile, since the other methods clamp to
 * and index into Tiles. After that, RefreshPawnImmediate puts the pawn down at once, while
 * MovePawnTileByTileAsync steps it along and reports each tile. Both go through
 * MovePawnToTileIndex, which sets PawnIndex, and that index then decides whether reward or finish
 * effects play.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The path and the pawn on it, in a view that follows the pawn. Tiles go by their index, from 0.</summary>
public sealed class ChallengesPath : ScrollView
{
    public const double TileStepDuration = 0.06;

    const double ScrollTweenDuration = 0.25, FinishGloryDelay = 0.05;
    const float ScrollNormalizedOffset = 0.03f, PawnSize = 100;

    readonly PathPawn tilePawn = new() { Place = PathLayout.Around(new Vector2(0, -14), PawnSize), Layer = 1 };
    readonly Particles pawnRewardTileVfx = new(ParticleKind.Burst, "star", "sparkles") { Count = 14 };
    readonly Particles finishGloryVfx = new(ParticleKind.Burst, "star", "confetti-ball", "glowing-star") { Count = 46, ParticleSize = 64 };
    /// <summary>
    /// A one-tile layout stands in until Build replaces it, so that the field is not null.
    /// </summary>
    PathLayout layout = new(1, false);
    Tween? step;
    bool finishGloryPlayed;

    public ChallengesPath() => tilePawn.Add(pawnRewardTileVfx, finishGloryVfx);

    public IReadOnlyList<ChallengesPathTile> Tiles { get; private set; } = [];

    /// <summary>Where the pawn stands, or is stepping to.</summary>
    public int PawnIndex { get; private set; }

    public Picture? PawnFace { set => tilePawn.Face = value; }

    public void Build(int totalTiles)
    {
        // The same count keeps the present tiles, along with any reward previews set on them.
        if (Tiles.Count == totalTiles)
            return;
        layout = new PathLayout(totalTiles, RightToLeft);
        Tiles = [.. Enumerable.Range(0, totalTiles).Select(index => new ChallengesPathTile(index) { Place = PathLayout.Around(layout.MiddleOf(index), ChallengesPathTile.Side) })];
        var endTileIdleVfx = new Image("glowing-star") { Place = PathLayout.Around(layout.MiddleOf(totalTiles - 1), 190) };
        // The layout has already mirrored its points for right-to-left, and Around measures from
        // the start side. A fixed direction keeps the places from being mirrored a second time.
        var land = new PathScenery(layout) { Height = layout.Height, Direction = Direction.LeftToRight };
        foreach (var part in (Node[])[endTileIdleVfx, .. Tiles])
            land.Add(part);
        // The pawn leaves the old land before the children are destroyed, or it would go with
        // them.
        tilePawn.MoveUnder(land);
        DestroyChildren();
        Add(land);
        endTileIdleVfx.ScaleTo(0.82f, 0.9, Ease.InOutSine).Repeat(how: Loop.Yoyo);
    }

    /// <summary>How many places of a path have no tile.</summary>
    [Spare]
    public static int CountNullTiles(IEnumerable<ChallengesPathTile?> tiles) => tiles.Count(tile => tile is null);

    public void RefreshPawnImmediate(int index)
    {
        MovePawnToTileIndex(index, seconds: 0);
        ScrollPathToTileIndex(index, seconds: 0);
        Run(TryPlayFinishGloryAsync);
    }

    /// <param name="onStep">Hears of each tile as the pawn sets off to it.</param>
    public async Task MovePawnTileByTileAsync(int from, int to, Action<int> onStep)
    {
        // Sign makes the walk go either way: from 7 to 9 it visits 8 and 9. With from equal to to
        // there is no step, and only the closing calls below run.
        for (var index = from; index != to;)
        {
            var row = PathLayout.GetRowIndexForTileIndex(index);
            index += Math.Sign(to - from);
            MovePawnToTileIndex(index, TileStepDuration);
            // Going from 7 to 8 changes from row 0 to the bend, row 1, so the view jumps; steps
            // within a row leave it still.
            if (PathLayout.GetRowIndexForTileIndex(index) != row)
                ScrollPathToTileIndex(index, seconds: 0);
            TryPlayRewardTileFeedback();
            AudioManager.Play("Pawn");
            onStep(index);
            await Seconds(TileStepDuration);
        }

        MovePawnToTileIndex(to, seconds: 0);
        ScrollPathToTileIndex(to, ScrollTweenDuration);
        TryPlayRewardTileFeedback();
        await TryPlayFinishGloryAsync();
    }

    void MovePawnToTileIndex(int index, double seconds)
    {
        // A step still running would go on pulling the pawn away from its new place.
        step?.Kill();
        PawnIndex = Math.Clamp(index, 0, Tiles.Count - 1);
        if (seconds > 0)
            step = tilePawn.MoveTo(layout.MiddleOf(PawnIndex), seconds, Ease.Linear);
        else
            tilePawn.Offset = layout.MiddleOf(PawnIndex);
    }

    void ScrollPathToTileIndex(int index, double seconds)
    {
        Host.Arrange();
        // Centres the tile, but not above the top, then adds 3% of the range and stops at its end.
        // With a tile at 800, a view 1000 high and a range of 1000, that is 300 + 30 = 330.
        var position = Math.Min(Range, Math.Max(0, layout.MiddleOf(index).Y - Size.Y / 2) + ScrollNormalizedOffset * Range);
        if (seconds > 0)
            ScrollTo(position, seconds, Ease.OutQuad);
        else
            JumpTo(position);
    }

    void TryPlayRewardTileFeedback()
    {
        if (!Tiles[PawnIndex].IsRewardTile)
            return;
        AudioManager.Play("AchievedChallenge");
        pawnRewardTileVfx.Play();
    }

    /// <summary>Celebrates the end of the path, once for each visit of the screen.</summary>
    async Task TryPlayFinishGloryAsync()
    {
        if (finishGloryPlayed || PawnIndex != Tiles.Count - 1)
            return;
        // Set before the wait, so that a second call during the delay returns early.
        finishGloryPlayed = true;
        AnalyticsManager.Instance?.LogMinigameComplete(SideGame.Challenges.Word, Tiles.Count);
        await Seconds(FinishGloryDelay);
        AudioManager.Play("QuestCompleted");
        _ = finishGloryVfx.Play();
        _ = tilePawn.PunchScale(0.25f, 0.45, vibrato: 8, elasticity: 0.9f);
        _ = Tiles[^1].PunchScale(0.18f, 0.5, vibrato: 8, elasticity: 0.9f);
    }
}
