namespace Brelta.Client;

/// <summary>Stands in the place of a list that has nothing to show, and says why or what to do about it.</summary>
public sealed class EmptyState : Column
{
    const float HaloSize = 220;

    /// <param name="key">The key of its text.</param>
    /// <param name="onDark">Whether it stands on the background of a screen rather than on paper.</param>
    public EmptyState(string picture, string? key, bool onDark = false)
    {
        Along = Align.Center;
        Across = Align.Center;
        Gap = 20;
        Padding = new Edges(40, 32);
        var halo = new Halo(onDark ? Color.White.Fade(0.12f) : Color.White.Fade(0.7f)) { Width = HaloSize, Height = HaloSize };
        halo.Add(new Image(picture) { Place = Place.Fill(HaloSize * 0.2f) });
        Text = new TextPrefab(key) { Wrap = true, Align = TextAlign.Center, Color = onDark ? Color.White.Fade(0.85f) : Look.SoftInk };
        Add(halo, Text);
    }

    public TextPrefab Text { get; }

    sealed class Halo(Color color) : Node
    {
        protected override void Draw(Painter painter) => painter.Circle(Size / 2, Size.X / 2, color);
    }
}
