using System.Numerics;

namespace Brelta.Client;

/// <summary>The bars of the jail. They come down while somebody sits there, between the prisoners and the visitors.</summary>
public sealed class PisonBarAnimation : Node
{
    const int BarCount = 4;

    static readonly Color iron = Color.Parse("#3A4560");

    public PisonBarAnimation()
    {
        // Over the whole picture of the tile, at whose upper edge pawns stand.
        Place = Place.Center(150, 112, y: 10);
        Pivot = new Vector2(0.5f, 0);
        Scale = new Vector2(1, 0);
    }

    /// <summary>Locks, whatever its name says.</summary>
    public void OpenDoorPrison() => Stretch(1, Ease.OutBounce);

    public void CloseDoorPrison() => Stretch(0, Ease.InCubic);

    void Stretch(float height, Ease ease)
    {
        Host.Tweens.Kill(this);
        this.ScaleTo(new Vector2(1, height), MatchSettings.Shipped.JailBarsSeconds, ease);
    }

    protected override void Draw(Painter painter)
    {
        const float Width = 11;
        var gap = (Size.X - Width) / (BarCount - 1);
        for (var i = 0; i < BarCount; i++)
            painter.Fill(new Rect(i * gap, 0, Width, Size.Y), new Brush(Color.Mix(iron, Color.White, 0.25f), iron), 5);
        painter.Fill(new Rect(0, Size.Y * 0.12f, Size.X, 9), iron, 4);
        painter.Fill(new Rect(0, Size.Y * 0.8f, Size.X, 9), iron, 4);
    }
}
