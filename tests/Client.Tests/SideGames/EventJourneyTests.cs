/*
 * Follows players through events whose results show up elsewhere: in the purse after a lost
 * answer, in the inbox after an absence, and on a profile that somebody else opens. Each test
 * brings about the state on the server or through a join, then checks it on the screens a player
 * would use.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

/// <summary>What the events leave in the purse, in the inbox and on a profile.</summary>
public sealed class EventJourneyTests : EventFixture
{
    [Fact]
    public void AJoinWhoseAnswerIsLostCostsOnceAndThePurseShowsIt()
    {
        var popup = Enter<IranTourismJoinPopup>(home => home.iranTourismMinigameButton);
        var coins = Data.thisPlayer!.coin;
        game.Line.LoseAnswerTo("irantourism_enter_minigame");
        game.Press(popup.joinButton);
        world.PlayUntil(() => Toasts.Any(toast => toast != ""), atMost: 60);
        world.Play(3);
        // The fee of 300 has to reach the client's copy although the answer to the join was lost.
        // The same sum on the server, checked at the end, shows that no retry paid again.
        Assert.Equal(coins - 300, Data.thisPlayer!.coin);

        Assert.True(popup.IsDestroyed);
        Enter<IranTourismGamePopup>(home => home.iranTourismMinigameButton);
        Assert.Equal(coins - 300, game.Account.Player.coin);
    }

    [Fact]
    public void AWinnerWhoWasAwayFindsThePrizeInTheInboxAndCanJoinAgain()
    {
        game.Press(Enter<TournamentJoinPopup>(home => home.tournomentButton).joinButton);
        Shown<TournamentLeaderboardPopup>();
        var userId = game.UserId;
        var round = world.Do(server => server.Get<Tournament>().Round.Id);
        // Each win is booked under a name of its own. Sixty first places are meant to put the
        // player at the top, as the first prize is expected below.
        for (var match = 0; match < 60; match++)
            world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[userId], $"match {match}", GameMode.Online4Player, rank: 1, moneyLeft: 0));
        // Read after joining, so the entry fee is already taken off and only the prize is added.
        var gems = game.Account.Player.gem + world.Do(server => server.Get<Tournament>().Plan.prizes[0].gemCount);

        game.Kill();
        world.Jump(TimeSpan.FromDays(7));
        // The inherited field has to point to the restarted device, because Data, Shown and the
        // final check of errors all go through it.
        game = game.StartAgain().PlayUntilHome();
        world.Play(5);
        ClientCoordinator.Instance!.CloseAllPopups();
        Assert.Equal(gems, Data.thisPlayer!.gem);

        var inbox = Enter<NotificationPopup>(home => home.notificationButton);
        game.Press(inbox.TabOf(NotificationPopupType.News));
        world.Play(2);
        game.Press(Assert.Single(inbox.Items.OfType<TournamentNotification>()));
        Assert.NotEmpty(Shown<TournamentNewsPopup>().newsText.GetText());

        ClientCoordinator.Instance!.CloseAllPopups();
        game.Press(Enter<TournamentJoinPopup>(home => home.tournomentButton).joinButton);
        Shown<TournamentLeaderboardPopup>();
        Assert.NotEqual(round, world.Do(server => server.Get<Tournament>().Round.Id));
        // Joining the new round costs 10 gems, taken from a purse that already holds the prize.
        Assert.Equal(gems - 10, game.Account.Player.gem);
    }

    [Fact]
    public void AVisitorSeesHowFarThePassportIs()
    {
        var traveller = world.NewAccount(_ => { });
        world.Do(server =>
        {
            var progress = server.Accounts[traveller].Own<TourismProgress>();
            // Ties the progress to the running round, since it is set directly and not through a
            // join.
            progress.round = server.Get<Tourism>().Round.Id;
            // Three tickets for city 4 complete it, while the single one for city 5 doesn't count.
            // The profile therefore shows 1 of 30.
            progress.placed = [4, 4, 4, 5];
        });

        game.Wait(async () => await OthersProfilePopup.Show((await Data.GetPlayerInfo(traveller))!));
        var section = Shown<OthersProfilePopup>().events.iranTourismObject;
        Assert.Contains(section.FindAll<TextPrefab>(), line => line.ActiveInTree && line.GetText() == LocalizationManager.GetFormatted("profile.cities", 1, 30));
    }
}
