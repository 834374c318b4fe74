/*
 * Opens the leaderboard popup and moves between its boards by pressing the tab labels. Most pages
 * start from Open, which fills the world with made-up players.
 */
namespace Brelta.Gallery;

/// <summary>The leaderboards of players and of clans.</summary>
static class LeaderboardPages
{
    [Page]
    static void Leaderboard(Device game) => Open(game);

    [Page]
    static void LeaderboardWeekly(Device game)
    {
        var popup = Open(game);
        Choose(game, popup.playerScopes, 1);
        game.Press(popup.season.prizes[0].button);
    }

    [Page]
    static void LeaderboardClans(Device game)
    {
        var popup = Open(game);
        Choose(game, popup.mainTabs, 1);
        Choose(game, popup.clanScopes, 1);
    }

    [Page]
    static void LeaderboardEmpty(Device game) => Choose(game, game.AtHome().Open<LeaderboardPopup>().playerScopes, 2);

    static LeaderboardPopup Open(Device game)
    {
        // Set before the popup opens, so its boards have players to list. LeaderboardEmpty goes
        // round this method and leaves the setting alone.
        game.World.Settings.HasMadeUpPlayers = true;
        var popup = game.AtHome(me => (me.Player.level, me.Player.cup) = (9, 240)).Open<LeaderboardPopup>();
        game.Play(1);
        return popup;
    }

    /// <summary>
    /// The index counts the text labels inside the control from zero, so 1 presses the second; one
    /// past the end throws.
    /// </summary>
    static void Choose(Device game, Segments choice, int index)
    {
        game.Press(choice.FindAll<TextPrefab>().ElementAt(index));
        game.Play(2);
    }
}
