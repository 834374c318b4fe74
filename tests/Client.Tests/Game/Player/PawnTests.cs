/*
 * Checks the size, the walk and the taps of pawns on the board of a MatchFixture. Sizes and walks
 * change over game time, so the tests act, let Play pass some of it and then read the pawn.
 */
namespace Brelta.Client.Tests.Game;

public sealed class PawnTests
{
    [Fact]
    public void PawnsThatShareATileShrinkAndGrowAgain()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        float[] Scales() => [.. match.Manager.playerList.Select(seat => seat.pawn.Scale.X)];
        match.Play(0.3);
        Assert.Equal([0.75f, 0.75f, 0.75f, 0.75f], Scales());
        match.Board.SetPawn(match[0].pawn, 5);
        match.Board.SetPawn(match[1].pawn, 5);
        match.Board.SetPawn(match[2].pawn, 7);
        match.Play(0.3);
        // The two on tile 5 share it at 0.875, while the one on tile 7 and the one left at the
        // start stand alone at 1.
        Assert.Equal([0.875f, 0.875f, 1, 1], Scales());
    }

    [Fact]
    public void AWalkHopsOverEveryTileAndLandsBeforeItIsOver()
    {
        using var match = new MatchFixture(GameMode.OfflinePlayer);
        var seat = match.Me;
        var last = match.Board.tiles.Count - 1;
        match.Board.SetPawn(seat.pawn, last);
        match.Board.MovePawn(seat.pawn, 4);
        Assert.True(seat.isMoving);
        // Four hops of 0.23 s take 0.92 s. At 0.84 s finalTile is still the old tile, and at 1.04
        // s the pawn has gone round by 0, 1 and 2 to 3.
        match.Play(3 * 0.23 + 0.15);
        Assert.Equal(last, seat.pawn.finalTile!.GetId());
        match.Play(0.2);
        Assert.Equal(3, seat.pawn.finalTile.GetId());
        Assert.False(seat.isMoving);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, false)]
    [InlineData(GameMode.OfflinePlayer, true)]
    public void OnlyPawnsThatArePlayedHereTakeTaps(GameMode mode, bool takesTaps)
    {
        using var match = new MatchFixture(mode);
        var pawn = match[1].pawn;
        pawn.SetActivateBounce(true);
        // Activating twice must not spoil the resting size, which is back at exactly 0.75 as soon
        // as the bounce stops.
        pawn.SetActivateBounce(true);
        match.Play(0.4);
        Assert.Equal(takesTaps, pawn.Pressed is not null);
        Assert.True(pawn.Scale.X > 0.54f);
        pawn.SetActivateBounce(false);
        Assert.Null(pawn.Pressed);
        Assert.Equal(0.75f, pawn.Scale.X);
    }
}
