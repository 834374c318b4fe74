/*
 * Plays whole matches from many seeds, with bots alone, with a person who does nothing, and with
 * one who presses buttons or keys at random. Every seed creates its own BotMatch inside the
 * parallel body, and all state of a run has to stay there, since several matches run at once.
 * PlayToTheEnd carries the match through and takes a callback in which a test acts for the person.
 * Three of the tests assert nothing themselves and fail only if the match throws.
 */
namespace Brelta.Client.Tests.Game;

public sealed class WholeMatchTests
{
    /// <summary>
    /// The upper bound is exclusive, so seeds 1 to 10 are played, and 5 and 10 of them are watched.
    /// </summary>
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
            // The next press follows after up to 2 seconds of real time, drawn from the host's own
            // Random and not from one shared between the parallel matches.
            next = host.Clock.Real + host.Random.NextDouble() * 2;
            var buttons = host.Scenes.Root!.FindAll<Node>().Where(node => node is { Pressed: not null, ActiveInTree: true }).ToArray();
            // Dice, pawns and buttons in popups carry the match on; the menu is a popup too, but
            // is left out here.
            var inPanels = buttons.Where(button => button is Dice or Pawn || button.FindAbove<GameUIPopup>() is not null and not MenuPanel).ToArray();
            // Three presses in four go to those if there are any, the rest to any active button,
            // so that odd moments are tried without the match coming to a standstill.
            var choice = inPanels.Length > 0 && host.Random.Next(4) > 0 ? inPanels : buttons;
            host.Press(choice[host.Random.Next(choice.Length)].ScreenRect.Center);
        });
    });

    /// <param name="pause">The longest between two presses.</param>
    [Theory]
    [InlineData(GameMode.OfflineBot, 0.65, false)]
    [InlineData(GameMode.OfflinePlayer, 0.65, false)]
    [InlineData(GameMode.FakeOnline4Player, 0.65, false)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 0.65, false)]
    [InlineData(GameMode.OfflineBot, 3, true)]
    [InlineData(GameMode.OfflinePlayer, 3, true)]
    public void WhoeverHammersOnReturnAndSpaceRollsAndWalksButOnlyWhoeverTakesTimeBuys(GameMode mode, double pause, bool buys) => Parallel.For(1, 5, seed =>
    {
        using var match = new BotMatch(mode, seed, hasPerson: true, isWatched: true);
        List<LogEntry> deeds = [];
        // Takes the log from this match's own tree, as other matches run beside it.
        match.Manager.Parent!.Find<LogManager>()!.Added += deeds.Add;
        var next = 0.0;
        var walks = false;
        match.PlayToTheEnd(host =>
        {
            // Looks before the pause check below, because a walk may begin and end between two
            // presses; once seen, it stays true.
            walks |= match.Manager.playerList.Exists(seat => seat is { isPlayablePlayer: true, isMoving: true });
            if (host.Clock.Real < next)
                return;
            next = host.Clock.Real + host.Random.NextDouble() * pause;
            host.Press(host.Random.Next(2) == 0 ? Key.Enter : Key.Space);
        }, enough: 1200);
        // Leaves only what the person did, as the bots buy in either case. With pauses of up to
        // 0.65 seconds no deed of the kinds below may remain, with up to 3 seconds at least one
        // must.
        deeds.RemoveAll(deed => !deed.Sender.isPlayablePlayer);
        Assert.True(walks);
        Assert.Equal(buys, deeds.Exists(deed => deed.Type is logType.Purchase or logType.Trade or logType.OfferSell or logType.BuildBuilding or logType.Auction));
    });
}
