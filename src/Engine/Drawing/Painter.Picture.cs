using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    /// <summary>Larger pictures are few, and their pixels many.</summary>
    const float MaxSidePixels = 1100;

    const int MaxLooks = 300;

    readonly PictureCache pictures = new();
    readonly Dictionary<(object Look, Rect Area), Picture> looks = [];

    /// <summary>It draws a picture that will be shown at any size, so finished pixels would blur.</summary>
    bool KeepsShapes { get; set; }

    /// <summary>Draws a picture as large as fits into the rectangle, in its middle.</summary>
    /// <param name="tint">Draws it as a silhouette of this colour.</param>
    public void Picture(Picture picture, Rect rect, Color? tint = null, float alpha = 1, bool grey = false)
    {
        var scale = Math.Min(rect.Width / picture.Size.X, rect.Height / picture.Size.Y);
        var place = rect.Center - picture.Size * scale / 2;
        paint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        paint.ColorFilter = tint is { } color ? SKColorFilter.CreateBlendMode(color.ToSkia(), SKBlendMode.SrcIn)
            : grey ? GreyFilter
            : null;
        Draw(picture, scale, place, steps: 8);
    }

    /// <summary>For what is costly to draw and lies under something that moves: while it stands still, its finished pixels are copied.</summary>
    /// <param name="look">Everything on which the drawing depends, but for the area. Equal looks share their pixels.</param>
    /// <param name="area">Holds all that is drawn.</param>
    public void Kept(object look, Rect area, Action draw)
    {
        if (area.IsEmpty)
            return;
        if (!looks.TryGetValue((look, area), out var picture))
        {
            if (looks.Count == MaxLooks)
                looks.Clear();
            looks[(look, area)] = picture = Record(area, draw);
        }

        Picture(picture, area);
    }

    internal void ForgetPictures()
    {
        looks.Clear();
        pictures.Clear();
    }

    /// <summary>Keeps what is drawn into an area as a picture, and shows none of it.</summary>
    internal Picture Record(Rect area, Action draw)
    {
        var before = (Canvas, KeepsShapes);
        using var recorder = new SKPictureRecorder();
        Canvas = recorder.BeginRecording(new SKRect(0, 0, area.Width, area.Height));
        KeepsShapes = true;
        try
        {
            Canvas.Translate(-area.X, -area.Y);
            draw();
            return new Picture(recorder.EndRecording(), area.Size);
        }
        finally
        {
            (Canvas, KeepsShapes) = before;
        }
    }

    /// <summary>Draws one of many small pictures on their way. They jump from pixel to pixel, which nobody sees in flight, and so cost next to nothing.</summary>
    internal void FlyingPicture(Picture picture, Rect rect, float alpha)
    {
        var scale = Math.Min(rect.Width / picture.Size.X, rect.Height / picture.Size.Y);
        paint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        Draw(picture, scale, rect.Center - picture.Size * scale / 2, steps: 1);
    }

    /// <param name="steps">Into how many places a pixel is divided. An eighth of one is nothing to the eye, and lets finished pixels serve again.</param>
    void Draw(Picture picture, float scale, Vector2 place, int steps)
    {
        Canvas.Save();
        if (KeepsShapes || !DrawKept(picture, scale, place, steps))
        {
            Canvas.Translate(place.X, place.Y);
            Canvas.Scale(scale);
            // A paint costs a layer of its own.
            if (paint.ColorFilter is null && paint.Color.Alpha == 255)
                Canvas.DrawPicture(picture.Shapes);
            else
                Canvas.DrawPicture(picture.Shapes, paint);
        }

        Canvas.Restore();
        Reset();
    }

    bool DrawKept(Picture picture, float scale, Vector2 place, int steps)
    {
        var matrix = Canvas.TotalMatrix;
        var pixels = scale * matrix.ScaleX;
        if (matrix.SkewX != 0 || matrix.SkewY != 0 || matrix.ScaleX != matrix.ScaleY || pixels <= 0 || Math.Max(picture.Size.X, picture.Size.Y) * pixels > MaxSidePixels)
            return false;
        var corner = Vector2.Round((new Vector2(matrix.TransX, matrix.TransY) + place * matrix.ScaleX) * steps) / steps;
        var pixel = new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y));
        if (pictures.Find(picture, pixels, corner - pixel) is not { } image)
            return false;
        Canvas.ResetMatrix();
        Canvas.DrawImage(image, pixel.X, pixel.Y, SKSamplingOptions.Default, paint);
        return true;
    }
}
