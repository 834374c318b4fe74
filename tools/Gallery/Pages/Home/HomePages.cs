/*
 * Shows the home screen in its various states. The offline pages build the panel directly, while
 * the others take a Device, bring it home and change its account, the world's content or the
 * connection. Returning is the shared start for a player who has finished a first match. What is
 * set on the account goes in through the action given to AtHome; buttons and markers are changed
 * on the panel afterwards.
 */
namespace Brelta.Gallery;

static class HomePages
{
    [Page(seconds: 3)]
    static Node HomeOffline()
    {
        var home = new HomePanel_Offline();
        home.OnOpen();
        return home;
    }

    /// <summary>While the town is being built up.</summary>
    [Page(seconds: 0.75)]
    static Node HomeArriving() => HomeOffline();

    [Page(seconds: 3)]
    static void HomeNewcomer(Device game) => game.AtHome();

    /// <summary>Every tile, badge and marker at once, with the longest name and the largest numbers.</summary>
    [Page(seconds: 3)]
    static void HomeFull(Device game)
    {
        // The panel is kept, because the tiles and markers below are switched on by hand once home
        // is open.
        var home = Returning(game, me =>
        {
            me.Player.playerName = Say.In("شاهزاده اسفندیار بزرگ", "Maximiliana Worthington");
            me.Player.level = 48;
            me.Player.xp = 1840;
            me.Player.coin = 9_876_543;
            me.Player.gem = 1_234_567;
            me.Player.booster = true;
            me.Player.boosterType = 3;
            // Starts the booster at the world's present moment, so that its whole duration still
            // lies ahead.
            me.Player.boosterActivatedAt = game.World.Now.ToUnixTimeSeconds();
            me.Player.boosterDuration = 3600;
        });
        foreach (var (index, tile) in new[] { home.puzzleMinigameButton, home.challengesMinigameButton, home.buildingMinigameButton, home.iranTourismMinigameButton }.Index())
        {
            // The counts follow the order of the tiles: puzzle gets 3, challenges 12, building
            // 1200 and tourism 1. Both arrays need the same length.
            tile.markers.badge.ShowCount(new[] { 3, 12, 1200, 1 }[index]);
            tile.Active = tile.markers.safepoint.Active = tile.markers.news.Active = true;
        }

        // Of the two tournament buttons, this one is shown and the money-based one hidden.
        home.tournomentButton.Active = true;
        home.moneyBasedTournamentButton.Active = false;
        home.groupsButton.markers.news.Active = home.offlineMarkers.news.Active = home.profileMarkers.badge.Active = true;
        foreach (var type in Enum.GetValues<HomeNotificationType>())
            home.UpdateNotif(type, true);
    }

    /// <summary>The English picture is that of the foreign region, with fewer events and no ad.</summary>
    [Page(seconds: 3)]
    static void HomeReturning(Device game) => Returning(game, me => (me.Player.level, me.Player.xp, me.Player.coin, me.Player.gem) = (9, 210, 12_450, 320));

    [Page(seconds: 0.9)]
    static void HomeCoinsFlying(Device game)
    {
        // Home is played for two seconds before the currency changes, so the coins fly over a
        // settled screen.
        game.AtHome().Play(2);
        var player = game.Get<AllData>().thisPlayer!;
        // Raises the amounts on the player already held by AllData, then hands that same player to
        // the currency display.
        player.coin += 500;
        player.gem += 20;
        game.Get<CurrencyUIHolder>().UpdateCurrency(player);
    }

    /// <summary>
    /// The ban ends in 51.07 hours, which is 2 days, 3 hours and about 4 minutes, so the remaining
    /// time has days, hours and minutes to show.
    /// </summary>
    [Page]
    static void HomeBan(Device game) => game.AtHome(me => (me.Player.banned, me.Player.bannedUntil, me.Player.banReason) =
        (true, game.World.Now.AddHours(51.07).ToUnixTimeSeconds(), Say.In("توی چت به بقیه بی‌احترامی کردی.", "You were rude to others in the chat.")));

    [Page]
    static void HomeAd(Device game)
    {
        // The ad is fetched before the popup opens, and there must be one to fetch.
        var ad = game.AtHome().Wait(game.Get<AllData>().FetchAds)!;
        game.Open<AdsPlayPopup>().Initialize(ad);
    }

    /// <summary>
    /// Plays through the first match, goes home with the prepared account and returns the open
    /// panel, which must exist.
    /// </summary>
    static HomePanel Returning(Device game, Action<Server.Account> prepare) => game.AfterFirstMatch().AtHome(prepare).Find<HomePanel>()!;

    [Page]
    static void HomeFirstStart(Device game) => game.Start().PlayUntilHome();

    [Page(Warns = ["Connect failed", "get inventory"])]
    static void HomeLineLost(Device game)
    {
        game.AtHome().Line.Cut();
        // The game first tries to mend it without a word.
        game.Play(5);
    }

    [Page]
    static void HomeUpdateOffered(Device game)
    {
        // Edited before Start, so that the game meets the higher version when it starts.
        game.World.Server.Content.Edit("game-info", info => (info["myket"]!["version"], info["myket"]!["versionText"]) = (99, "1.1.0"));
        game.Start();
    }
}
