/*
 * Checks that the pictures named by the content have a real size, and that an unknown name gives a
 * usable picture and a log line.
 */
namespace Brelta.Engine.Tests;

public sealed class ContentTests
{
    [Fact]
    public void EveryNamedPictureIsInThePack()
    {
        using var host = new HeadlessHost();
        Assert.NotEmpty(host.Content.PictureNames);
        foreach (var name in host.Content.PictureNames)
            Assert.True(host.Content.Picture(name).Size is { X: > 0, Y: > 0 }, name);
        Assert.Empty(host.Lines);
    }

    [Fact]
    public void AMissingPictureIsLoggedOnceAndShowsAStandIn()
    {
        using var host = new HeadlessHost();
        var first = host.Content.Picture("no such thing");
        // The second request gets the same object and adds no line to the log.
        Assert.Same(first, host.Content.Picture("no such thing"));
        Assert.Single(host.Lines);
        Assert.True(first.Size.X > 0);
    }
}
