/*
 * Adds plain and altered boxes to a scene, takes a screenshot at half size into a temporary PNG
 * and reads single pixels back from it. Most of the boxes stand side by side on a white ground, so
 * that a sample shows one property at a time. Dispose deletes the file after the test.
 */
using SkiaSharp;

namespace Brelta.Engine.Tests;

public sealed class RendererTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.png");

    public void Dispose()
    {
        host.Dispose();
        File.Delete(file);
    }

    sealed class Box(Color color) : Node
    {
        protected internal override void Draw(Painter painter) => painter.Fill(Area, color);
    }

    [Fact]
    public void ShowsNodesWithTheirLayerAlphaGreyClipAndMotion()
    {
        var red = new Color(255, 0, 0);
        var blue = new Color(0, 0, 255);
        host.Root.Add(new Box(Color.White) { Place = Place.Fill() });
        host.Root.Add(new Box(red) { Place = Place.TopStart(100, 100), Layer = 1 });
        host.Root.Add(new Box(blue) { Place = Place.TopStart(100, 100) });
        // The red child lies over its red parent, yet green must be near 127: the two fade as one.
        // Faded separately they would leave about 64.
        host.Root.Add(new Box(red) { Place = Place.TopStart(100, 100, 100), Alpha = 0.5f, Children = [new Box(red)] });
        host.Root.Add(new Box(red) { Place = Place.TopStart(100, 100, 200), Grey = true });
        host.Root.Add(new Node { Place = Place.TopStart(100, 100, 300), Clips = true, Children = [new Box(blue) { Place = Place.TopStart(200, 50) }] });
        // The offset takes the box to 600 to 700, and the scale shrinks it about its middle to 625
        // to 675, hence the samples at 610, 650 and 690.
        host.Root.Add(new Box(blue) { Place = Place.TopStart(100, 100, 500), Offset = new(100, 0), Scale = new(0.5f) });
        host.Root.Add(new Box(blue) { Place = Place.TopStart(100, 100, 800), Active = false });

        host.Screenshot(file, 0.5f);

        using var picture = SKBitmap.Decode(file);
        // Takes canvas coordinates and halves them for the screenshot.
        SKColor At(int x, int y) => picture.GetPixel(x / 2, y / 2);
        Assert.Equal(540, picture.Width);
        Assert.Equal(960, picture.Height);
        Assert.Equal(new SKColor(255, 0, 0), At(50, 50));
        Assert.InRange(At(150, 50).Green, 126, 128);
        Assert.Equal(At(250, 50).Red, At(250, 50).Blue);
        Assert.Equal(new SKColor(0, 0, 255), At(350, 20));
        Assert.Equal([SKColors.White, SKColors.White], new[] { At(350, 70), At(450, 20) });
        Assert.Equal([SKColors.White, new SKColor(0, 0, 255), SKColors.White], new[] { At(610, 50), At(650, 50), At(690, 50) });
        Assert.Equal(SKColors.White, At(850, 50));
    }
}
