/*
 * Shows the game-over and bankruptcy panels over a match that is put together by hand. Match seats
 * four players, marks those who are broke and schedules the callback that opens the panel.
 * Standings picks the panel for teams or single players and gives it rewards computed on the
 * device. Several pages share one set-up and differ only in the second at which they are drawn.
 */
namespace Brelta.Gallery;

/// <summary>How matches end.</summary>
static class EndingPages
{
    /// <summary>
    /// Seat 0 is the player and is missing from the broke list, so it is the last one standing and
    /// takes place 1.
    /// </summary>
    [Page(seconds: 6)]
    static Node GameOverWon() => Standings(1, GameMode.FakeOnline4Player, broke: [2, 3, 1]);

    /// <summary>The trumpets play and the players come in.</summary>
    [Page(seconds: 2.5)]
    static Node GameOverWonArriving() => Standings(1, GameMode.FakeOnline4Player, broke: [2, 3, 1]);

    /// <summary>
    /// The place must fit the broke list: the first out of four is fourth, the second third. Seat 0
    /// drops out second here, hence 3.
    /// </summary>
    [Page(seconds: 6)]
    static Node GameOverLost() => Standings(3, GameMode.FakeOnline4Player, broke: [3, 0, 2]);

    [Page(seconds: 4)]
    static Node GameOverAgainstBots() => Standings(3, GameMode.OfflineBot, broke: [1, 0, 3]);

    [Page(seconds: 4)]
    static Node GameOverAmongFriends() => Standings(4, GameMode.OfflinePlayer, broke: [0, 3, 2]);

    /// <summary>
    /// Seats 0 and 2 form side 1, seats 1 and 3 side 2. Both of side 2 are out, so the player's
    /// side wins although the partner is broke too.
    /// </summary>
    [Page(seconds: 6.5)]
    static Node GameOverTeamsWon() => Standings(1, GameMode.FakeOnline2Vs2Player, broke: [2, 1, 3]);

    [Page(seconds: 6.5)]
    static Node GameOverTeamsLost() => Standings(2, GameMode.FakeOnline2Vs2Player, broke: [0, 1, 2]);

    /// <summary>The doors of the teams are about to meet.</summary>
    [Page(seconds: 0.25)]
    static Node GameOverTeamsDoors() => Standings(1, GameMode.FakeOnline2Vs2Player, broke: [2, 1, 3]);

    /// <summary>
    /// The player is the second of four to drop out, which gives rank 3 while seats 1 and 3 play
    /// on.
    /// </summary>
    [Page(seconds: 6)]
    static Node Bankrupt() => Match(GameMode.FakeOnline4Player, broke: [2, 0], manager =>
        GameUICache.GetOrLoadSync<YouAreBorkePanel>()!.OpenForBroke(manager.thisPlayer!, runnerUpFinish: false, GameOverPanel.ComputeFallbackRewardsForRank(manager.thisPlayer!, 3)));

    /// <summary>The last bill leaves the purse.</summary>
    [Page(seconds: 1.9)]
    static Node BankruptArriving() => Bankrupt();

    /// <param name="place">That of the player, for whom the server has nothing to add.</param>
    /// <param name="broke">The seats that dropped out, in their order. The player has the first.</param>
    static Node Standings(int place, GameMode mode, int[] broke) => Match(mode, broke, manager =>
    {
        var panel = manager.is2Versus2Mode ? GameUICache.GetOrLoadSync<GameOverPanel2Vs2>()! : GameUICache.GetOrLoadSync<GameOverPanel>()!;
        // The place affects only these rewards; the order of the players comes from the manager.
        var result = new GameOverResult { rewards = GameOverPanel.ComputeFallbackRewardsForRank(manager.thisPlayer!, place) };
        // The flag is negated: a match that is neither online nor posing as online gives no
        // reward.
        panel.GameOver(manager.GetPlayersRankedForGameOverPanel(), dontGiveReward: !manager.IsOnlineOrFakeOnline, result);
    });

    static Node Match(GameMode mode, int[] broke, Action<GameManager> show)
    {
        var host = Host.Current;
        // The manager is not handed a mode, so it has to be in the GameState before Standings asks
        // for is2Versus2Mode.
        host.Own<GameState>().gameMode = mode;
        string[] names = [Say.In("آرش", "Alexandra"), Say.In("سارا", "Sara"), "Mohammadreza", Say.In("کیان", "Kian")];
        var me = new PlayerInfo { UserId = "me", level = 7, clan_name = "Sunmarsh", booster = true };
        OfflineServices.Start(me).connectionState = ConnectionState.Offline;
        var manager = new GameManager { activePlayerCount = names.Length };
        for (var i = 0; i < names.Length; i++)
        {
            // Seat 0 uses the very record that the offline services were started with, so the
            // person at the device and the seat are the same player.
            var record = i == 0 ? me : new PlayerInfo { UserId = $"seat{i}" };
            record.playerName = names[i];
            // Gives each seat a different avatar: 4, 11, 18 and 25.
            record.current_avatar = i * 7 + 4;
            manager.playerList.Add(new Player
            {
                id = i,
                isThisPlayer = i == 0,
                config = new GamePlayerInfo { playerInfo = record, playerIndex = i, side = i % 2 + 1, playerColorType = (PlayerColorType)(i + 1), money = broke.Contains(i) ? 0 : 1480 },
            });
        }

        manager.thisPlayer = manager.playerList[0];
        foreach (var seat in broke)
        {
            manager.playerList[seat].isBroke = true;
            // Appended in the order of the list, because brokeOrder records who dropped out first.
            // Keep it in step with isBroke.
            manager.brokeOrder.Add(manager.playerList[seat]);
        }

        // Page.Draw checks this after its first 0.05 s and then sizes the canvas again, so it must
        // be set by then.
        host.SpreadsFor = manager;
        // Scheduled rather than called, so that the panel opens after the tree below has been
        // handed back.
        host.After(0, () => show(manager));
        return new Node { Children = [new Background(Background.Match), manager, new SceneUI()] };
    }
}
