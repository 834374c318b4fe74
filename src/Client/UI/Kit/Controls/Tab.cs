/*
 * Stacks a picture over its name and paints a gold plate behind them while selected. TabBar sets
 * Selected and moves the tab up or down; the tab itself only changes its colours.
 */
namespace Brelta.Client;

/// <summary>One place of a <see cref="TabBar"/>: a picture with its name below.</summary>
public sealed class Tab : Pressable
{
    readonly TextPrefab name;

    public Tab(string? key, string picture)
    {
        Icon = new Image(picture) { Width = 84, Height = 84 };
        name = new TextPrefab(key, Look.Small) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 20 };
        Add(new Column { Gap = 4, Along = Align.Center, Padding = new Edges(6, 0), Children = [Icon, name] });
        // The badge hangs on the picture, so it moves along with it; it exists already, as
        // property initializers run before this body, and stays hidden until it is shown.
        Icon.Add(Badge);
    }

    public Image Icon { get; }

    public TextPrefab Label => name;

    public Badge Badge { get; } = new() { Active = false };

    /// <summary>The place where the player is: it rises out of the bar.</summary>
    public bool Selected
    {
        get;
        internal set
        {
            field = value;
            name.Color = value ? Tone.Gold.Text : Color.White;
            Redraw();
        }
    }

    protected override void Draw(Painter painter)
    {
        if (!Selected)
            return;
        painter.Shadow(Area.MovedBy(new(0, 8)), 44, 28, Look.Shadow);
        painter.Fill(Area, Tone.Gold.Edge, 44);
        // Shorter than the plate beneath by Look.Edge, which leaves a darker strip visible at the
        // foot.
        painter.Fill(Area with { Height = Size.Y - Look.Edge }, Tone.Gold.Body, 44);
        painter.Outline(Area with { Height = Size.Y - Look.Edge }, Color.White.Fade(0.3f), 4, 44);
    }

    /// <summary>
    /// Leaves room for the shadow, which reaches beyond Area and is moved 8 down.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(40);
}
