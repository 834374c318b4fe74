/*
 * Moves a banner between its place and a spot above it, and switches the node off while it waits
 * there. Derived banners fill Icon and messageText and call SlideIn; Hide leads back. Both go
 * through Slide, which keeps a single tween in currentTween.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A line of news that slides in over the amounts of the match menu and out again.</summary>
public abstract class SlidingBanner : Node
{
    const float showY = 0;

    static readonly Ease showEase = Ease.OutBack, hideEase = Ease.InBack;

    readonly Brush body;
    Tween? currentTween;

    /// <summary>How far above its place it waits unseen.</summary>
    public float hideY = 300;
    public float animationDuration = 0.35f;

    protected SlidingBanner(string picture, Tone tone)
    {
        body = tone.Body;
        Place = Place.TopStart(828, 108, 106, 14);
        // Starts at 300 above its place, the default of hideY; changing the field later does not
        // move a waiting banner by itself.
        Offset = new Vector2(0, -hideY);
        Active = false;
        Icon = new Image(picture) { Width = 80, Height = 80 };
        messageText.Color = tone.Text;
        Add(new Row { Gap = 20, Padding = new Edges(32, 12), Place = Place.Fill(), Children = [Icon, messageText] });
    }

    protected Image Icon { get; }

    protected readonly TextPrefab messageText = new() { Weight = Weight.Bold, Wrap = true, MinFontSize = Look.Tiny, LineHeight = 1.25f, Grow = 1 };

    public bool IsVisible { get; private set; }

    protected void SlideIn()
    {
        IsVisible = true;
        Active = true;
        Slide(showY, showEase);
    }

    public void Hide()
    {
        if (!IsVisible)
            return;
        // Cleared as the way out begins, so a second Hide does nothing and a banner still leaving
        // already counts as hidden. The node itself stays active until the move is over.
        IsVisible = false;
        Slide(-hideY, hideEase).Then(() => Active = false);
    }

    Tween Slide(float to, Ease ease)
    {
        // Two tweens on the same Offset would pull against each other when a slide turns round
        // midway.
        currentTween?.Kill();
        return currentTween = this.MoveTo(new Vector2(0, to), animationDuration, ease);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 8)), Size.Y / 2, 26, Look.Shadow);
        painter.Fill(Area, body, Size.Y / 2);
        painter.Outline(Area, Color.White.Fade(0.4f), 4, Size.Y / 2);
    }

    protected override Rect DrawnArea => Area.Grown(36);
}
