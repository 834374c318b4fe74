/*
 * Checks that OpenUrl passes on http and https addresses, in capitals too, while other schemes,
 * bare paths and an empty text open nothing and leave one entry in Lines instead.
 */
namespace Brelta.Engine.Tests;

public sealed class OpenUrlTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("https://example.com/help?q=1", true)]
    [InlineData("HTTP://example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/true", false)]
    [InlineData("example.com", false)]
    [InlineData("mailto:a@example.com", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void OpensWebAddressesOnly(string address, bool opens)
    {
        host.OpenUrl(address);

        Assert.Equal(opens, host.Browsed.Count == 1);
        Assert.Equal(!opens, host.Lines.Count == 1);
    }
}
