namespace Brelta.Client.Tests;

public sealed class WholeMatchTests
{
    [Theory]
    [InlineData(GameMode.OfflineTutorial)]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    public void FourBotsPlayToTheEndAndEveryCoinIsAccountedFor(GameMode mode) => Parallel.For(1, 11, seed =>
    {
        using var match = new BotMatch(mode, seed, isWatched: seed % 5 == 0);
        match.PlayToTheEnd();
    });

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    public void PeopleWhoLetTheirTimeRunOutHoldNobodyUp(GameMode mode) => Parallel.For(1, 6, seed =>
    {
        using var match = new BotMatch(mode, seed, hasPerson: true, isWatched: seed % 5 == 0);
        match.PlayToTheEnd();
    });

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    [InlineData(GameMode.FakeOnline2Vs2Player)]
    public void NoPressAtAnyMomentCostsOrBringsACoinTooMuch(GameMode mode) => Parallel.For(1, 5, seed =>
    {
        using var match = new BotMatch(mode, seed, hasPerson: true, isWatched: true);
        var next = 0.0;
        match.PlayToTheEnd(host =>
        {
            if (host.Clock.Real < next)
                return;
            next = host.Clock.Real + host.Random.NextDouble() * 2;
            var buttons = host.Scenes.Root!.FindAll<Node>().Where(node => node is { Pressed: not null, ActiveInTree: true }).ToArray();
            var inPanels = buttons.Where(button => button is Dice or Pawn || button.FindAbove<GameUIPopup>() is not null and not MenuPanel).ToArray();
            var choice = inPanels.Length > 0 && host.Random.Next(4) > 0 ? inPanels : buttons;
            host.Press(choice[host.Random.Next(choice.Length)].ScreenRect.Center);
        });
    });
}
