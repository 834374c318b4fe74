/*
 * Checks that a text counts as cut only when its lines run out: at width 98 the two words need two
 * lines, so one line cuts them.
 */
namespace Brelta.Engine.Tests;

public sealed class TypesetterTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(3, false)]
    public void OnlyATextWithoutRoomIsCut(int maxLines, bool isCut) =>
        Assert.Equal(isCut, host.Own<Typesetter>().Set([new TextSpan("Saudi Arabia", 21, Weight.Normal)], rightToLeft: false, 1.1f, width: 98, maxLines).IsCut);
}
