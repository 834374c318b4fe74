/*
 * Builds the pages for offline play and for the transition into a match, returning finished nodes
 * instead of driving a device. The popups get made-up data or none and are laid over the home
 * screen by DialogPages.OverHome. The transition pages share Door, which seats players for a mode
 * and plays the view's animations in order.
 */
namespace Brelta.Gallery;

static class MatchEntryPages
{
    [Page]
    static Node OfflineGame()
    {
        Host.Current.Own(new Preferences());
        return DialogPages.OverHome(new OfflineGamePopup());
    }

    [Page]
    static Node OfflineResume()
    {
        var popup = new OfflineResumeChoicePopup();
        popup.Initialize(() => Task.CompletedTask, () => { });
        return DialogPages.OverHome(popup);
    }

    [Page]
    static Node OfflineRewards()
    {
        var popup = new OfflineMatchRewardsPopup();
        popup.SetData(new OfflineMatchRewardsNotificationDto { rank = 2, coins = 120, cups = 8, xp = 45 }, null);
        return DialogPages.OverHome(popup);
    }

    [Page(seconds: 3.4)]
    static Node MatchFound() => Door(GameMode.OfflineBot, 4);

    [Page(seconds: 3.4)]
    static Node MatchFoundTwo() => Door(GameMode.OfflinePlayer, 2);

    [Page(seconds: 3.4)]
    static Node MatchFoundTeams() => Door(GameMode.FakeOnline2Vs2Player, 4);

    /// <summary>
    /// Makes the same door as MatchFound; only the shorter time in the attribute catches it at an
    /// earlier moment.
    /// </summary>
    [Page(seconds: 0.55)]
    static Node MatchFoundClosing() => Door(GameMode.OfflineBot, 4);

    /// <summary>The door as it stands when a match has been found.</summary>
    static Node Door(GameMode mode, int playerCount)
    {
        // Drawn for the same count as the players below, since colors is indexed by seat.
        var colors = NetworkGameManager.GetRandomColors(playerCount);
        var view = new MatchFoundTransitionView();
        Host.Run(async () =>
        {
            var players = await NetworkGameManager.BuildOfflinePlayers(mode, new PlayerInfo { playerName = Say.In("آرمان", "Arman"), level = 7, current_avatar = 1 }, playerCount);
            // Sides alternate by seat: seats 0 and 2 get side 1, seats 1 and 3 get side 2.
            GamePlayerInfo[] seats =
                [.. players.Select((player, seat) => new GamePlayerInfo { playerInfo = player, playerIndex = seat, playerColorType = colors[seat], side = seat % 2 + 1 })];
            // The view needs its mode and seats before any animation, and each animation is
            // awaited before the next begins.
            await view.ConfigureAsync(mode, seats);
            await view.AnimateMatchmakingBadgeHandoffAsync(null);
            await view.PlayAssembleAsync();
            await view.PlayProfilesEnterAsync();
            await view.PlayStampAsync();
        });
        return new Node { Children = [new Background(Background.Home), view] };
    }
}
