using System.Numerics;

namespace Brelta.Client;

/// <summary>One kind of reward: its picture pops up, then its amount.</summary>
public sealed class RewardCell : Node
{
    const double RewardBgDelay = 3.4, RewardBgDuration = 0.3;
    const double RewardIconDelay = 3.3, RewardIconDuration = 0.5, RewardIconRisePortion = 0.72;
    const float RewardIconOvershootFactor = 1.1f;
    const double RewardTextDelay = RewardIconDelay + RewardIconDuration + 0.05, RewardTextDuration = 0.3;

    readonly Pane background = new();
    readonly Image icon;
    readonly Counter text = new() { FontSize = 52, Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, Prefix = "+", MinFontSize = 30 };

    /// <param name="name">The key of its name.</param>
    public RewardCell(string picture, string name)
    {
        Grow = 1;
        icon = new Image(picture) { Width = 92, Height = 92 };
        Add(background);
        Add(new Column
        {
            Padding = new Edges(8, 16, 8, 12),
            Gap = 2,
            Along = Align.Center,
            Children =
            [
                new Row { Along = Align.Center, Children = [icon] },
                text,
                new TextPrefab(name, Look.Tiny) { Color = Look.SoftInk, Align = TextAlign.Center, MaxLines = 1, MinFontSize = 20 },
            ],
        });
    }

    public long Value { get => text.Value; set => text.Value = value; }

    internal void PrepareInitialState()
    {
        foreach (var part in new Node[] { background, icon, text })
            Host.Tweens.Kill(part);
        background.Scale = new Vector2(0, 1);
        icon.Scale = text.Scale = Vector2.Zero;
    }

    /// <summary>Returns the last of its motions.</summary>
    internal Tween Arrive(double delay)
    {
        background.ScaleTo(1, RewardBgDuration, Ease.OutBack).After(RewardBgDelay + delay).OnRealTime();
        var rise = RewardIconDuration * RewardIconRisePortion;
        icon.ScaleTo(RewardIconOvershootFactor, rise, Ease.OutCubic).After(RewardIconDelay + delay).OnRealTime();
        icon.ScaleTo(1, RewardIconDuration - rise).After(RewardIconDelay + rise + delay).OnRealTime();
        return text.ScaleTo(1, RewardTextDuration, Ease.OutBack).After(RewardTextDelay + delay);
    }

    sealed class Pane : Node
    {
        protected override void Draw(Painter painter) => painter.Fill(Area, Color.White.Fade(0.75f), Look.RowRadius);
    }
}
