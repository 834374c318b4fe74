/*
 * Holds the reward cells on a wooden board and brings them in one after the other.
 * ApplyDisplayTexts fills in the amounts and settles whether the clan cell is shown.
 * PrepareInitialState moves the board and its shown cells to their starting points, from which
 * Arrive lets them come in.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What the person at this device has earned, and what their clan gets of it.</summary>
public sealed class RewardBoard : Node
{
    const double RewardsWoodDelay = 3.0, RewardsWoodDuration = 0.45;
    static readonly Vector2 RewardsWoodInitialLocal = new(0, 300);

    readonly RewardCell coins = new("coin", "gameover.coins");
    readonly RewardCell xp = new("star", "gameover.xp");
    readonly RewardCell cups = new("trophy", "gameover.cups");
    readonly RewardCell groupCupHolder = new("shield", "gameover.clan_cups");
    readonly BoosterMark booster = new() { Active = false };

    public RewardBoard()
    {
        Height = 292;
        Add(new Row { Gap = 18, Padding = 28, Across = Align.Fill, Children = [coins, xp, cups, groupCupHolder] });
        Add(booster);
    }

    /// <summary>Only the cells that are shown, each a little after the one before.</summary>
    IEnumerable<RewardCell> Cells => new[] { coins, xp, cups, groupCupHolder }.Where(cell => cell.Active);

    public void ApplyDisplayTexts(GameRewards rewards, bool isBoosterActive, bool isInClan)
    {
        coins.Value = rewards.coins;
        xp.Value = rewards.xp;
        cups.Value = rewards.cups;
        // The clan's cell shows the same number of cups as the player's own.
        groupCupHolder.Value = rewards.cups;
        booster.Active = isBoosterActive;
        // Cells leaves out what is not active, so without a clan only three cells are prepared and
        // animated.
        groupCupHolder.Active = isInClan;
    }

    internal void PrepareInitialState()
    {
        // A motion that is still running would go on changing the values set below.
        Host.Tweens.Kill(this);
        Offset = RewardsWoodInitialLocal;
        Alpha = 0;
        foreach (var cell in Cells)
            cell.PrepareInitialState();
    }

    /// <summary>
    /// The motions are created while the result is walked through, so nothing moves until the
    /// caller does that. The cells start 0, 0.2, 0.4 and 0.6 seconds apart from the first.
    /// </summary>
    internal IEnumerable<Tween> Arrive()
    {
        yield return AnimationGameOverPanel.Arrive(this, RewardsWoodDuration, RewardsWoodDelay);
        foreach (var (index, cell) in Cells.Index())
            yield return cell.Arrive(index * 0.2);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new Vector2(0, 12)), Look.SheetRadius, 36, Look.Shadow);
        painter.Fill(Area, Tone.Gold.Edge, Look.SheetRadius);
        painter.Fill(Area with { Height = Size.Y - Look.Edge }, Tone.Gold.Body, Look.SheetRadius);
        // The margin of 12 is taken off the corner radius too, which keeps the inner corners
        // parallel to the outer ones.
        painter.Fill(Area.Grown(-12) with { Height = Size.Y - 24 - Look.Edge }, new Brush(Look.Cream, Look.DeepCream), Look.SheetRadius - 12);
    }

    /// <summary>
    /// The shadow of 36, moved down by 12, reaches 48 past the lower edge and so fits into 50.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(50);
}
