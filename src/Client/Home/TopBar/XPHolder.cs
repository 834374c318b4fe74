/*
 * Shows the level and the experience towards the next one, and can animate from one state to
 * another. Both SetXp and AnimateXpChange go through Show, which stops a running animation and
 * sets every part to one state. AnimateXpChange then starts a sequence from that state and ends it
 * with Show again, so the parts land on exact values.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The level in a star, beside a gauge of the experience that leads to the next one.</summary>
public sealed class XPHolder : Pressable
{
    const float IconScaleMultiplier = 1.15f;
    const double IconScaleDuration = 0.35;
    const double BarFillDuration = 0.5;
    const float StarSize = 104;

    public readonly TextPrefab xpPercent = new(fontSize: 28) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = 14, Height = 36 };
    public readonly TextPrefab levelText = new(fontSize: 36) { Weight = Weight.Bold, Color = Tone.Gold.Text, Align = TextAlign.Center, MinFontSize = 24, Place = Place.Fill(22, 8) };
    public readonly ProgressBar bar = new() { Height = 20, Rail = Color.White.Fade(0.22f) };

    readonly Node xpIcon = new LevelStar(StarSize) { Floats = true, Place = Place.Anchored(0, 0.5f, StarSize, StarSize, x: StarSize / 2 - 8) };
    /// <summary>
    /// The latest animation, kept so that Show can stop it.
    /// </summary>
    Tween? change;

    public XPHolder()
    {
        Height = 84;
        xpIcon.Add(levelText);
        Add(new Column { Padding = new Edges(StarSize, 8, 28, 16), Along = Align.Center, Gap = 2, Children = [xpPercent, bar] }, xpIcon);
    }

    /// <summary>The progress that the gauge shows or is moving to.</summary>
    public LevelProgress Progress { get; private set; }

    public void SetXp(int currentXp, int threshold, int level) => Show(new LevelProgress(currentXp, threshold, level));

    /// <summary>Moves the gauge from one progress to the next. A new level begins with an empty one.</summary>
    public void AnimateXpChange(LevelProgress from, LevelProgress to)
    {
        // From 90/100 on level 4 to 20/150 on level 5, the start becomes 0/150 on level 5: the new
        // level is shown at once and the gauge fills from empty to 20/150.
        var start = from.Level < to.Level ? to with { Xp = 0 } : from;
        Show(start);
        if (from == to)
            return;
        // Show has just set Progress to the start. Holding the target instead lets
        // TopBarDataElements see that this state is already on its way.
        Progress = to;
        change = new Sequence(this)
            .Add(xpIcon.ScaleTo(IconScaleMultiplier, IconScaleDuration, Ease.OutQuad))
            .Add(xpIcon.ScaleTo(1, IconScaleDuration, Ease.InQuad))
            .With(Tween.Value(this, start.Share, to.Share, BarFillDuration, share => bar.Value = share, Ease.OutQuad))
            .With(Motions.Count(this, start.Xp, to.Xp, BarFillDuration, counted => xpPercent.SetText($"{counted}/{to.Threshold}"), Ease.Linear))
            .Then(() => Show(to));
    }

    void Show(LevelProgress progress)
    {
        // Must come first, or the old sequence would go on overwriting the values set below.
        change?.Kill();
        Progress = progress;
        // Share is clamped but the text is not: 130 of 100 fills the gauge and reads "130/100".
        bar.Value = progress.Share;
        // A stopped sequence may have left the star enlarged.
        xpIcon.Scale = Vector2.One;
        xpPercent.SetText($"{progress.Xp}/{progress.Threshold}");
        levelText.SetText($"{progress.Level}");
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Glass, Size.Y / 2);
}
