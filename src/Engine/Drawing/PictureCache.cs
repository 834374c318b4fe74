using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// Finished pixels of pictures that stand still, which are copied five times faster than the shapes are drawn. Only what
/// is drawn a second time at the same size and place between the pixels is kept, so moving pictures cost nothing here
/// and nothing gets blurred.
/// </summary>
sealed class PictureCache : IDisposable
{
    const long MaxPixels = 4 << 20;
    const int MaxEntries = 4000;

    readonly record struct Key(SKPicture Shapes, float Scale, Vector2 Corner);

    sealed class Entry
    {
        public SKImage? Image;
        public long LastUse;
    }

    readonly Dictionary<Key, Entry> entries = [];
    long pixels;
    long uses;

    /// <param name="corner">How far into its first pixel the picture begins.</param>
    public SKImage? Find(Picture picture, float scale, Vector2 corner)
    {
        var key = new Key(picture.Shapes, scale, corner);
        if (!entries.TryGetValue(key, out var entry))
        {
            if (entries.Count == MaxEntries)
                ForgetOlderHalf();
            entries[key] = new Entry { LastUse = ++uses };
            return null;
        }

        entry.LastUse = ++uses;
        return entry.Image ??= Draw(picture, scale, corner);
    }

    SKImage Draw(Picture picture, float scale, Vector2 corner)
    {
        var size = picture.Size * scale + corner;
        var info = new SKImageInfo((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        pixels += info.Width * info.Height;
        if (pixels > MaxPixels)
            ForgetOlderHalf();
        using var surface = SKSurface.Create(info);
        surface.Canvas.Translate(corner.X, corner.Y);
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(picture.Shapes);
        return surface.Snapshot();
    }

    void ForgetOlderHalf()
    {
        foreach (var (key, entry) in entries.OrderBy(pair => pair.Value.LastUse).Take(entries.Count / 2).ToArray())
        {
            entries.Remove(key);
            pixels -= entry.Image is { } image ? image.Width * image.Height : 0;
            entry.Image?.Dispose();
        }
    }

    public void Dispose() => Clear();

    public void Clear()
    {
        foreach (var entry in entries.Values)
            entry.Image?.Dispose();
        entries.Clear();
        pixels = 0;
    }
}
