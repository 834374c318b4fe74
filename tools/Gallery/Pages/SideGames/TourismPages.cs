/*
 * Shows the tourism side game in the gallery, from its join offer to a finished trip and its
 * traces in a match. The pages build on a chain: AtHome prepares the account and the event, Join
 * writes stamps and tickets straight into the server's progress, and Travelling opens the popup on
 * that state. Pages that need one more step press a control of the popup that Travelling returns.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class TourismPages
{
    /// <summary>
    /// A repeated number is a city placed more than once: 1, 11 and 26 stand here three times, 4
    /// and 25 twice, 2 and 34 once.
    /// </summary>
    static readonly int[] someStamps = [1, 1, 1, 2, 4, 4, 11, 11, 11, 25, 25, 26, 26, 26, 34];

    [Page]
    static void TourismJoin(Device game) => AtHome(game).Wait(SideGame.Tourism.OpenByState);

    [Page]
    static void TourismClosed(Device game) => Travelling(game, placed: [], waiting: []);

    [Page]
    static void TourismPassport(Device game) => game.Press(Travelling(game, someStamps, waiting: [2, 4, 5, 7, 14, 14, 23, 25, 34, 40]).book.viewBookButton);

    [Page(seconds: 1.7)]
    static void TourismPlacing(Device game) => game.Press(Travelling(game, someStamps, waiting: [7, 23, 40]).ticketStackRow);

    [Page(seconds: 3.6)]
    static void TourismTrip(Device game) => game.Press(Travelling(game, someStamps, waiting: [4]).ticketStackRow);

    /// <summary>The panel of a street that nobody has landed on.</summary>
    [Page]
    static void TourismTile(Device game)
    {
        InMatch(game);
        GameUICache.GetOrLoadSync<TileDetailUnBoughtPanel>()!.ShowTile(game.Find<BoardManager>()!.GetTileById(11)!);
    }

    [Page]
    static void TourismLanding(Device game) => InMatch(game).PlayUntil(() => game.Find<IranTourismTicketLandBanner>() is not null);

    /// <summary>
    /// Progress is joined before the match begins, and play runs on until a human seat may roll.
    /// </summary>
    static OnlineMatch InMatch(Device game)
    {
        Join(AtHome(game), someStamps, waiting: []);
        var match = new OnlineMatch(GameMode.Online4Player, game);
        match.PlayUntil(() => match.Server is { Phase: MatchPhase.Roll, Turn.Seat.IsBot: false });
        return match;
    }

    static Device AtHome(Device game)
    {
        // It doesn't run abroad, but its English is to be looked at too.
        game.World.Server.Content.Edit("side-games", events => events["irantourism"]!["homeOnly"] = false);
        return game.AfterFirstMatch().AtHome(me =>
        {
            me.Player.level = 12;
            me.Player.gamesPlayed = OnlineMatch.GamesBefore;
            me.Book("gallery", reward: Goods.Coins(2400));
        });
    }

    /// <summary>
    /// The progress carries the id of the server's current round. The spreads copy the arrays, so
    /// the shared someStamps stays as it is.
    /// </summary>
    static void Join(Device game, int[] placed, int[] waiting) => game.World.Do(server =>
    {
        var progress = server.Accounts[game.UserId].Own<TourismProgress>();
        progress.round = server.Get<Tourism>().Round.Id;
        progress.placed = [.. placed];
        progress.waiting = [.. waiting.Select(city => new TourismProgress.Ticket(city, "match"))];
    });

    /// <summary>
    /// Join must come before the popup opens, since the popup shows what the server holds by then.
    /// </summary>
    static IranTourismGamePopup Travelling(Device game, int[] placed, int[] waiting)
    {
        Join(AtHome(game), placed, waiting);
        game.Wait(SideGame.Tourism.OpenByState);
        game.Play(1.5);
        return game.Find<IranTourismGamePopup>()!;
    }
}
