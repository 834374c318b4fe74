/*
 * Feeds numbered packets to the jitter buffer turn by turn and compares what each turn plays, then
 * feeds random bytes to a whole speech stream.
 */
namespace Brelta.Engine.Tests;

public sealed class SpeechTests
{
    /// <param name="arrivals">The packets that come before each turn.</param>
    /// <param name="played">What each turn gives: a number, ? for a loss to hide, - for silence.</param>
    [Theory]
    [InlineData("1|2|3|4||||||", "- - 1 2 3 4 ? ? ? -")]
    [InlineData("2|1|4|3|6|7|8", "- - 1 2 3 4 ?")]
    [InlineData("1,2,3||5|6|4|7", "1 2 3 ? 5 6")]
    [InlineData("65534,65535,0|1||", "65534 65535 0 1")]
    [InlineData("9||||", "- - - 9 ?")]
    [InlineData("1,2,3|4,5,6,7,8,9,10||", "1 8 9 10")]
    public void TheBufferPlaysInOrderAndNeverLagsBehind(string arrivals, string played)
    {
        var buffer = new JitterBuffer();
        // The query runs only once, inside the Join below; a second run would put the packets in
        // again.
        var turns = arrivals.Split('|').Select(batch =>
        {
            // Each packet carries its own number as its two bytes, so what is taken out tells
            // which one it was. In the third row 4 comes after its turn was hidden as a loss, and
            // is dropped.
            foreach (var number in batch.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ushort.Parse))
                buffer.Put(number, BitConverter.GetBytes(number));
            return !buffer.TryTake(out var packet) ? "-" : packet is null ? "?" : $"{BitConverter.ToUInt16(packet)}";
        });
        Assert.Equal(played, string.Join(' ', turns));
    }

    [Fact]
    public void RubbishFromTheNetworkNeitherThrowsNorBreaksOverTheEdge()
    {
        using var host = new HeadlessHost(seed: 1);
        using var talker = new SpeechStream(host);
        for (ushort number = 0; number < 500; number++)
        {
            // Lengths run from 0 to 249, so empty packets are among them.
            var packet = new byte[host.Random.Next(250)];
            host.Random.NextBytes(packet);
            talker.Take(number, packet);
            Assert.True(host.Listen(0.02).All(sample => sample is >= -1 and <= 1));
        }
    }
}
