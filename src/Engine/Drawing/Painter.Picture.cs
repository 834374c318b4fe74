using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

public sealed partial class Painter
{
    /// <summary>Larger pictures are few, and their pixels many.</summary>
    const float LargestKept = 800;

    readonly PictureCache pictures = new();

    /// <summary>Draws a picture as large as fits into the rectangle, in its middle.</summary>
    /// <param name="tint">Draws it as a silhouette of this colour.</param>
    public void Picture(Picture picture, Rect rect, Color? tint = null, float alpha = 1, bool grey = false)
    {
        var scale = Math.Min(rect.Width / picture.Size.X, rect.Height / picture.Size.Y);
        var place = rect.Center - picture.Size * scale / 2;
        paint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        paint.ColorFilter = tint is { } color ? SKColorFilter.CreateBlendMode(color.ToSkia(), SKBlendMode.SrcIn) : grey ? GreyFilter : null;
        Canvas.Save();
        if (!DrawKept(picture, scale, place))
        {
            Canvas.Translate(place.X, place.Y);
            Canvas.Scale(scale);
            // A paint costs a layer of its own.
            if (paint.ColorFilter is null && alpha >= 1)
                Canvas.DrawPicture(picture.Shapes);
            else
                Canvas.DrawPicture(picture.Shapes, paint);
        }

        Canvas.Restore();
        Reset();
    }

    bool DrawKept(Picture picture, float scale, Vector2 place)
    {
        var matrix = Canvas.TotalMatrix;
        var pixels = scale * matrix.ScaleX;
        if (matrix.SkewX != 0 || matrix.SkewY != 0 || matrix.ScaleX != matrix.ScaleY || pixels <= 0 || Math.Max(picture.Size.X, picture.Size.Y) * pixels > LargestKept)
            return false;
        // An eighth of a pixel is nothing to the eye, and lets the same pixels serve again.
        var corner = Vector2.Round((new Vector2(matrix.TransX, matrix.TransY) + place * matrix.ScaleX) * 8) / 8;
        var pixel = new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y));
        if (pictures.Find(picture, pixels, corner - pixel) is not { } image)
            return false;
        Canvas.ResetMatrix();
        Canvas.DrawImage(image, pixel.X, pixel.Y, SKSamplingOptions.Default, paint);
        return true;
    }
}
