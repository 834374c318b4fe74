/*
 * Shows what is still locked at level 2. The pages share AtHome, then open an event, an invitation
 * or the ranking from there.
 */
namespace Brelta.Gallery;

/// <summary>What a player of the second level finds locked.</summary>
static class LockedPages
{
    [Page(seconds: 3)]
    static void LockedEvents(Device game) => AtHome(game);

    [Page]
    static void LockedSignUp(Device game) => AtHome(game).Wait(SideGame.Building.OpenByState);

    [Page]
    static void LockedInvitations(Device game) => AtHome(game).Wait(() => MatchmakingPopup.OpenAsLeader(GameMode.Online4Player));

    [Page]
    static void LockedClanRanking(Device game)
    {
        // Set before going home and opening the leaderboard.
        game.World.Settings.HasMadeUpPlayers = true;
        AtHome(game).Open<LeaderboardPopup>();
    }

    /// <summary>
    /// The level is set after the first match, so what that match earned does not change it.
    /// </summary>
    static Device AtHome(Device game) => game.AfterFirstMatch().AtHome(me => me.Player.level = 2);
}
