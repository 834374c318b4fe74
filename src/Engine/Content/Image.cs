using System.Numerics;

namespace Brelta.Engine;

/// <summary>How a picture uses its rectangle.</summary>
public enum Fit
{
    /// <summary>Whole, in the middle.</summary>
    Inside,

    /// <summary>Fills the rectangle; what is too much is cut off.</summary>
    Cover,
}

/// <summary>Shows one picture: <c>new Image("camel") { Width = 60, Height = 60 }</c></summary>
public class Image : Node
{
    public Image() { }

    public Image(string picture) => Picture = Host.Content.Picture(picture);

    public Picture? Picture { get; set { if (field != value) { field = value; Relayout(); Redraw(); } } }

    /// <summary>Draws the picture as a silhouette of this colour, as plain icons want it.</summary>
    public Color? Tint { get; set { if (field != value) { field = value; Redraw(); } } }

    public Fit Fit { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Its rounded corners; half of the width makes a circle.</summary>
    public float Radius { get; set { if (field != value) { field = value; Redraw(); } } }

    protected override Vector2 MeasureContent(Vector2 available)
    {
        if (Picture is not { } picture)
            return Vector2.Zero;
        var scale = Math.Min(available.X / picture.Size.X, available.Y / picture.Size.Y);
        return float.IsFinite(scale) ? picture.Size * scale : picture.Size;
    }

    protected internal override void Draw(Painter painter)
    {
        if (Picture is not { } picture || Size.X <= 0 || Size.Y <= 0)
            return;
        var area = Area;
        var cuts = Fit == Fit.Cover || Radius > 0;
        if (cuts)
            painter.Clip(area, Radius);
        if (Fit == Fit.Cover)
        {
            var scale = Math.Max(Size.X / picture.Size.X, Size.Y / picture.Size.Y);
            area = Rect.Around(area.Center, picture.Size * scale);
        }

        painter.Picture(picture, area, Tint);
        if (cuts)
            painter.EndClip();
    }
}
