/*
 * Tests the travel event, in which landing on city tiles wins tickets that are later placed in a
 * book of destinations. Join writes placed and waiting tickets into the server's account and
 * fetches them to the device; Open also enters the popup. Some tests play real matches to win
 * tickets, others press the wallet and follow one ticket through flight, completion and claim.
 * Lost answers, early closing and the deadline check that the device's queue and the server's
 * record agree in the end.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

public sealed class TourismTests : EventFixture
{
    const string PlaceCall = "irantourism_reveal_city_ticket", AchieveCall = "irantourism_achieve_city";

    /// <summary>
    /// Enrolment comes first, because the progress is then overwritten on the server. The closing
    /// fetch is needed for the device to see it.
    /// </summary>
    void Join(int[] placed, int[] waiting)
    {
        game.Wait(async () => await Data.EnterIranTourismMinigame((await Data.GetActiveIranTourismMinigames())![0].irantourism_id!));
        world.Change(game.UserId, me =>
        {
            var progress = me.Own<TourismProgress>();
            progress.placed = [.. placed];
            // The tickets are marked as coming from an earlier match, so they are not taken for
            // visits made in the present one.
            progress.waiting = [.. waiting.Select(city => new TourismProgress.Ticket(city, "earlier"))];
        });
        game.Wait(() => Data.GetActiveIranTourismMinigames());
    }

    IranTourismGamePopup Open(int[] placed, int[] waiting)
    {
        Join(placed, waiting);
        return Enter<IranTourismGamePopup>(home => home.iranTourismMinigameButton);
    }

    /// <summary>
    /// The noun is a key as well and is translated before it is put into the sentence.
    /// </summary>
    void AssertToast(string key, string? noun = null) =>
        Assert.Contains(noun is null ? LocalizationManager.Get(key) : LocalizationManager.GetFormatted(key, LocalizationManager.Get(noun)), Toasts);

    [Theory]
    [InlineData(GameMode.Online4Player)]
    [InlineData(GameMode.Online2Vs2)]
    public void ALandingWinsATicketThatOutlastsALostLineButNotLeaving(GameMode mode)
    {
        ChangePlayer(me => (me.Player.level, me.Player.gamesPlayed) = (20, OnlineMatch.GamesBefore));
        Join([], []);
        var match = new OnlineMatch(mode, game);
        var banner = game.Root.Find<IranTourismTicketLandBanner>()!;
        // The first landing on a city depends on the dice, hence the generous limit.
        match.PlayUntil(() => banner.IsVisible, atMost: 900);
        var city = Assert.Single(Data.GetPendingIranTourismTicketCityQueue());
        var tile = game.Find<BoardManager>()!.GetTileById(match.SeatOf(game).Tile)!;
        // The ticket is compared with the tile under the seat on the server, so the banner, the
        // queue and the board must all name the same city.
        Assert.Equal(city, $"{tile.GetIranTourismCityTileId()}");
        Assert.True(tile.iranTourismTileEnteredThisGame);
        Assert.Same(IranTourismStampSpriteLibrary.GetStampByCityId(int.Parse(city)), banner.Find<Image>()!.Picture);

        game.Kill();
        game = game.StartAgain();
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 30);
        game.Play(3);
        // Exactly one ticket after the restart: it is neither lost nor counted a second time on
        // rejoining.
        Assert.Equal(1, Data.GetPendingIranTourismTicketCountForCity(city));
        Assert.True(game.Find<BoardManager>()!.GetTileById(tile.GetId())!.iranTourismTileEnteredThisGame);

        game.Press(Key.Back);
        Assert.Contains(LocalizationManager.Get("game.sure_want_leave_game_ll"), TextsOf(Shown<GameConfirmationPopup>()));
        // Quitting, unlike losing the line, gives up the tickets of the match, so the badge at
        // home goes to 0.
        game.Wait(GameExitConfirmation.QuitGameAsync);
        game.PlayUntilHome().Play(2);
        Assert.Equal(0, Data.GetIranTourismPendingStampsForHomeBadge());
    }

    [Fact]
    public void AWholeMatchBringsTicketsToTheTravellerAloneAndNoGrantPopup()
    {
        ChangePlayer(me => (me.Player.level, me.Player.gamesPlayed) = (GameModeDifficultyRules.TwoVsTwoFromLevel, OnlineMatch.GamesBefore));
        Join([], []);
        // The second player never joins the event and must come away without tickets.
        var other = OnlineMatch.People(world, 1)[0];
        var match = new OnlineMatch(GameMode.Online4Player, game, other);
        match.PlayToTheEnd();
        match.Verify();
        string[] won = [.. Data.GetPendingIranTourismTicketCityQueue()];
        Assert.NotEmpty(won);
        Assert.Empty(other.Get<AllData>().GetPendingIranTourismTicketCityQueue());
        // Tickets are left out of the grants announced on return, since the banner has already
        // shown them during the match.
        Assert.Equal(0, Data.ConsumePendingReturnMinigameGrants().Tickets);

        match.GoHome();
        game.Wait(() => Data.GetActiveIranTourismMinigames(showLoading: false));
        // The fetch at home must leave the queue as it was, in content and order.
        Assert.Equal(won, Data.GetPendingIranTourismTicketCityQueue());
    }

    [Fact]
    public void TheLastTicketCompletesItsDestinationAndInputWaitsForTheCongratulations()
    {
        // The destination needs three tickets: one is placed and two wait, so the second press
        // completes it.
        var screen = Open(placed: [49], waiting: [49, 49]);
        game.Press(screen.ticketStackRow);
        world.Play(1.5);
        var page = screen.book.GetTicketHolder("49")!;
        Assert.True(screen.book.countries.scroll.ScreenRect.Contains(page.ScreenRect.Center));
        // At 1.5 seconds the ticket has left the wallet but not reached the page. The input lock
        // covers this gap.
        Assert.Equal(1, page.DisplayedFilled);
        Assert.Equal(1, screen.ticketStackRow.CurrentOwnedCount);
        Assert.True(screen.IsInputLocked);
        world.PlayUntil(() => !screen.IsInputLocked, atMost: 2);
        Assert.Equal(2, page.DisplayedFilled);
        game.Press(page.cityPortraitButton);
        // With 2 of 3 the portrait is still locked, so pressing it only brings a hint.
        AssertToast("travel.collect_tickets_unlock", "travel.country");

        game.Press(screen.ticketStackRow);
        world.PlayUntil(() => page.DisplayedFilled == 3, atMost: 3);
        Assert.True(page.lockRoot.Active);
        var congratulations = Shown<IranTourismCityCompletePopup>();
        Assert.True(page.cityFinalImage.Active);
        Assert.True(congratulations.congratsDecorationRoot.Active);
        // The lock outlasts the landing this time, until the congratulations are closed.
        Assert.True(screen.IsInputLocked);
        game.Press(congratulations.closeButton!);
        world.Play(1);

        game.Press(page.cityPortraitButton);
        var again = Shown<IranTourismCityCompletePopup>();
        // Opened again from the portrait, the popup shows the city without the festive decoration.
        Assert.False(again.congratsDecorationRoot.Active);
        game.Press(again.closeButton!);
        world.Play(1);
        game.Press(screen.rewardBarView.claimButton);
        Shown<RewardPopup>();
        Assert.True(screen.rewardBarView.alreadyClaimedIndicator.Active);
    }

    /// <summary>
    /// The first waiting ticket completes city 4, so one press leads to both calls, and each case
    /// loses the answer to one of them.
    /// </summary>
    [Theory]
    [InlineData(PlaceCall)]
    [InlineData(AchieveCall)]
    public void ALostAnswerLosesNoTicketAndLocksNothing(string call)
    {
        var screen = Open(placed: [4, 4], waiting: [4, 5]);
        game.Line.LoseAnswerTo(call);
        game.Press(screen.ticketStackRow);
        world.PlayUntil(() => Toasts.Contains(LocalizationManager.Get("error.no_answer")), atMost: 60);
        world.Play(2);
        Assert.False(screen.IsInputLocked);
        // The placed ticket is gone from the wallet and shown as the third stamp, and the reward
        // can still be claimed.
        Assert.Equal(1, screen.ticketStackRow.CurrentOwnedCount);
        Assert.Equal(3, screen.book.GetTicketHolder("4")!.DisplayedFilled);
        Assert.True(screen.rewardBarView.claimButton.Active);
    }

    [Fact]
    public void ClosingInMidFlightKeepsTheStamp()
    {
        var screen = Open(placed: [4, 4], waiting: [4, 5, 5, 5, 7, 7, 7, 9, 9, 9]);
        Assert.Equal(10, screen.ticketStackRow.CurrentOwnedCount);
        // The wallet draws at most eight tickets although it counts ten.
        Assert.Equal(8, screen.ticketStackRow.DrawnCount);
        Assert.Equal(Data.PeekFirstPendingIranTourismTicketCityId(), screen.ticketStackRow.NextCityId);
        game.Press(screen.ticketStackRow);
        world.Play(1.2);
        game.Press(screen.closeButton!);
        Shown<HomePanel>();
        // The server had accepted the ticket before the screen closed, so 9 remain and the
        // completed city's reward is waiting.
        Assert.Equal(9, Data.GetIranTourismPendingStampsForHomeBadge());
        Assert.True(Data.HasUnclaimedIranTourismSafepoints());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void TheWalletGoesWithTheDeadlineOrWithItsLastTicketAfterIt(int leftovers)
    {
        var screen = Open(placed: [], waiting: [.. Enumerable.Repeat(4, leftovers)]);
        if (leftovers == 0)
        {
            game.Press(screen.ticketStackRow);
            AssertToast("travel.play_for_more_tickets");
        }

        // The clock is moved exactly to the deadline as the server states it. An empty wallet
        // disappears then; one with a ticket stays until that ticket is placed.
        world.Jump(world.Do(server => server.Get<Tourism>().Round is var round ? round.Deadline - round.Now : default));
        world.Play(3);
        if (leftovers > 0)
            game.Press(screen.ticketStackRow);
        world.Play(3);
        Assert.False(screen.ticketStackRow.Active);
        Assert.False(screen.Find<CountdownPill>()!.Active);
    }

    /// <summary>
    /// One waiting ticket leaves room for two more, so landing there may still win one. Three fill
    /// the destination, and the tile counts as visited.
    /// </summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void ATicketOfAnEarlierMatchIsNoVisitWhileTheDestinationHasRoom(int waiting, bool isVisited)
    {
        Join([], [.. Enumerable.Repeat(4, waiting)]);
        Assert.Equal(isVisited, Data.HasIranTourismMatchVisitEvidenceForBoardTile(4));
    }

    /// <summary>
    /// A has room for 2, B for none and C for 3. Nine tickets therefore shrink to five, and the
    /// tickets alternate between cities instead of filling A first. A named city is trimmed and
    /// gets a single ticket, whatever the count.
    /// </summary>
    [Theory]
    [InlineData(4, null, "A C C A")]
    [InlineData(9, null, "A C C A C")]
    [InlineData(3, " 7 ", "7")]
    public void TicketsOfARewardGoWhereThereIsRoom(int count, string? named, string queue)
    {
        static object City(string city_id, int required_stamps, int revealed_stamps) => new { city_id, required_stamps, revealed_stamps };
        world.Script("irantourism_get_active_minigames", _ =>
            new { success = true, irantourism_minigames = new[] { new { irantourism_id = "t", city_stamps = new[] { City("A", 2, 0), City("B", 0, 1), City("C", 3, 0) } } } });
        game.Wait(() => Data.GetActiveIranTourismMinigames());
        Data.ApplyIranTourismFromRewardPayload(new() { irantourism_granted_stamp_count = count, irantourism_granted_city_tile_id = named });
        Assert.Equal(queue, string.Join(' ', Data.GetPendingIranTourismTicketCityQueue()));
    }
}
