using System.Numerics;

namespace Brelta.Client;

/// <summary>The round green mark on what is chosen, owned or taken.</summary>
public sealed class Tick : Node
{
    protected override void Draw(Painter painter)
    {
        Vector2 middle = Size / 2;
        painter.Circle(middle, Size.X / 2, Color.White);
        painter.Circle(middle, Size.X * 0.42f, Tone.Green.Body);
        painter.Picture(Host.Content.Picture("icon-check"), Rect.Around(middle, Size * 0.66f), Color.White);
    }
}
