/*
 * Checks that LobbyTimer counts from StartTimer, not from its creation 3.3 seconds earlier, and
 * stands still after StopTimer.
 */
namespace Brelta.Client.Tests.Online;

public sealed class LobbyTimerTests() : ScreenFixture("Home")
{
    [Fact]
    public void ItCountsUpAndAsksForPlaceholdersUntilTheLobbyDeclines()
    {
        var timer = Game.Scenes.Root!.Add(new LobbyTimer());
        List<int> asked = [];
        Game.Play(3.3);
        timer.StartTimer(() =>
        {
            asked.Add((int)Math.Round(timer.GetTime()));
            return asked.Count < 3;
        });
        Game.Play(59.9);
        Assert.Equal("00:59", timer.GetText());
        Game.Play(0.2);
        timer.StopTimer();
        Game.Play(5);
        Assert.Equal("01:00", timer.GetText());
        // The third call returns false, so nothing is asked at 60 although the clock runs on to
        // 01:00.
        Assert.Equal([15, 30, 45], asked);
    }
}
