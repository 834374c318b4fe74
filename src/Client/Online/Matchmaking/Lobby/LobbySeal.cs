using System.Numerics;

namespace Brelta.Client;

/// <summary>The round sign between the four cards, which tells how far the lobby is.</summary>
class LobbySeal : Node
{
    /// <param name="captionKey">Stands on a ribbon across its foot.</param>
    public LobbySeal(string picture, float size, string? captionKey = null)
    {
        Place = Place.Center(size, size);
        Icon = Add(new Image(picture) { Place = Place.Fill(size * 0.22f) });
        if (captionKey is null)
            return;
        var caption = new TextPrefab(captionKey, 32) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Tiny };
        Add(new Card(caption) { Body = Tone.Green.Body, Padding = new Edges(16, 0), Place = Place.BottomCenter(size + 20, 60, y: -10) });
    }

    protected Image Icon { get; }

    protected override void Draw(Painter painter)
    {
        Vector2 middle = Size / 2;
        painter.Shadow(Area.MovedBy(new(0, 8)), middle.X, 28, Look.Shadow);
        painter.Circle(middle, middle.X, Tone.Gold.Body);
        painter.Circle(middle, middle.X - 12, new Brush(Color.White, Look.DeepCream));
    }

    protected override Rect DrawnArea => Area.Grown(40);
}
