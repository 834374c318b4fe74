namespace Brelta.Gallery;

/// <summary>Single moments of a match.</summary>
static class HudPages
{
    /// <summary>The person at this device has rolled, may walk or roll again, and half of the time is over.</summary>
    [Page(seconds: 10)]
    static Node MatchYourTurn() => MatchStage.Show(GameMode.FakeOnline4Player, manager =>
    {
        MatchStage.PutInMiddleOfMatch(manager);
        var me = Begin(manager, 0);
        Later(7, () => me.dice.ClickOnDice());
    });

    /// <summary>Rent flies, somebody sits in jail, somebody is out and somebody has gone missing.</summary>
    [Page(seconds: 8.05)]
    static Node MatchBusy() => MatchStage.Show(GameMode.FakeOnline4Player, manager =>
    {
        MatchStage.PutInMiddleOfMatch(manager);
        var seats = manager.playerList;
        Begin(manager, 1);
        Later(3, () => seats[0].playerDisplay!.SetLock(true));
        Later(3, () => seats[2].playerDisplay!.SetDisconnected(true));
        Later(5, seats[3].Broke);
        Later(7, () => seats[1].EconomySpend(90, logType.Rent, new() { Peer = seats[0] }));
    });

    [Page(seconds: 6)]
    static Node MatchTwoPlayers() => MatchStage.Show(GameMode.OfflineBot, manager => Begin(manager, 1), seats: 2);

    /// <summary>One team pays the other.</summary>
    [Page(seconds: 6.3)]
    static Node MatchTeamsPaying() => MatchStage.Show(GameMode.FakeOnline2Vs2Player, manager =>
    {
        MatchStage.PutInMiddleOfMatch(manager);
        Begin(manager, 3);
        Later(5, () => manager.playerList[3].EconomySpend(230, logType.Rent, new() { Peer = manager.playerList[0] }));
    });

    [Page(seconds: 1.1)]
    static Node MatchStart() => MatchStage.Show(GameMode.OfflineBot, _ => Host.Run(GameUICache.OpenStarterPanelAsync));

    /// <summary>The note has stamped the bank.</summary>
    [Page(seconds: 5.6)]
    static Node MatchRentDoubled() => MatchStage.Show(GameMode.OfflineBot, manager =>
    {
        MatchStage.PutInMiddleOfMatch(manager);
        manager.playerList[1].Broke();
        manager.playerList[2].Broke();
        Begin(manager, 0);
        Later(4, () => BankHolderBootstrap.Instance!.FourPlayerLayout!.DoubleRent.Play(() => { }));
    });

    static Player Begin(GameManager manager, int seat)
    {
        manager.currentPlayer = manager.playerList[seat];
        manager.currentPlayer.StartTurn();
        return manager.currentPlayer;
    }

    static void Later(double seconds, Action call) => Host.Current.After(seconds, call);
}
