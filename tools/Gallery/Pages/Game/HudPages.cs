namespace Brelta.Gallery;

/// <summary>Single moments of a match, as the table around the board shows them.</summary>
static class HudPages
{
    /// <summary>The person at this device has rolled, and may walk or roll again.</summary>
    [Page(seconds: 9)]
    static Node MatchYourTurn() => MatchStage.Show(GameMode.FakeOnline4Player, match =>
    {
        HalfWay(match);
        Later(6, match.playerList[0].dice.ClickOnDice);
    });

    /// <summary>Rent flies, somebody sits in jail, somebody is out and somebody has gone missing.</summary>
    [Page(seconds: 8.3)]
    static Node MatchBusy() => MatchStage.Show(GameMode.FakeOnline4Player, match =>
    {
        HalfWay(match);
        PassTurnTo(match, 1);
        var seats = match.playerList;
        Later(3, () => seats[0].playerDisplay!.SetLock(true));
        Later(3, () => seats[2].playerDisplay!.SetDisconnected(true));
        Later(5, seats[3].Broke);
        Later(7.5, () => seats[1].EconomySpend(90, logType.Rent, new() { Peer = seats[0], Tile = match.boardManager!.GetTileById(1) }));
    });

    /// <summary>Two play face to face, and one is on the way to jail.</summary>
    [Page(seconds: 6)]
    static Node MatchTwoPlayers() => MatchStage.Show(GameMode.OfflineBot, match =>
    {
        PassTurnTo(match, 1);
        Later(4, () => match.playerList[1].playerDisplay!.ActiveAlarm(true));
    }, players: 2);

    /// <summary>Not even the tax could be paid, while others could still buy a city.</summary>
    [Page(seconds: 2)]
    static Node MatchLowOnMoney() => MatchStage.Show(GameMode.FakeOnline4Player, match =>
    {
        HalfWay(match);
        match.thisPlayer!.SpendMoney(match.thisPlayer.config.money - 60, playFx: false);
    });

    /// <summary>The card of a utility has been answered.</summary>
    [Page(seconds: 2)]
    static Node MatchRollForRent() => MatchStage.Show(GameMode.FakeOnline2Vs2Player, match =>
    {
        HalfWay(match);
        var utility = match.boardManager!.GetPropertyTiles().First(tile => tile.GetTileType() == TileType.PublicService);
        utility.BuyTile(match.playerList[1], animateVisual: false);
        match.thisPlayer!.BeginPublicServiceRentAfterPanelPay(utility.GetId());
    });

    /// <summary>Against bots, the tap on the die pays the fine.</summary>
    [Page(seconds: 2)]
    static Node MatchInJail() => InJail(money: 800);

    /// <summary>Houses can still be sold for it.</summary>
    [Page(seconds: 2)]
    static Node MatchInJailPoor() => InJail(money: 20);

    static Node InJail(int money) => MatchStage.Show(GameMode.OfflineBot, match =>
    {
        HalfWay(match);
        var seat = match.thisPlayer!;
        seat.SpendMoney(seat.config.money - money, playFx: false);
        match.boardManager!.SetPawn(seat.pawn, match.boardManager.jailTileIndex);
        seat.isInJail = true;
        seat.playerDisplay!.SetLock(true);
        match.boardManager.UpdateJailTileAnimation();
        seat.StartTurn();
    });

    /// <summary>One team pays the other.</summary>
    [Page(seconds: 5.7)]
    static Node MatchTeamsPaying() => MatchStage.Show(GameMode.FakeOnline2Vs2Player, match =>
    {
        HalfWay(match);
        PassTurnTo(match, 3);
        Later(5, () => match.playerList[3].EconomySpend(230, logType.Rent, new() { Peer = match.playerList[0], Tile = match.boardManager!.GetTileById(1) }));
    });

    /// <summary>The device plays for its person.</summary>
    [Page(seconds: 4)]
    static Node MatchAutoPlay() => MatchStage.Show(GameMode.FakeOnline4Player, match => match.thisPlayer!.EnableAutoPlay());

    /// <summary>A landing has won a travel ticket.</summary>
    [Page]
    static Node MatchTicket() => MatchStage.Show(GameMode.FakeOnline4Player, _ => Host.Current.Root.Find<IranTourismTicketLandBanner>()!.Show(null, null));

    [Page(seconds: 1.1)]
    static Node MatchStart() => MatchStage.Show(GameMode.OfflineBot, _ => Host.Run(GameUICache.OpenStarterPanelAsync));

    /// <summary>Two are out, and the note has stamped the bank.</summary>
    [Page(seconds: 5.6)]
    static Node MatchRentDoubled() => MatchStage.Show(GameMode.OfflineBot, match =>
    {
        HalfWay(match);
        match.playerList[1].Broke();
        match.playerList[2].Broke();
        Later(4, () => BankHolderBootstrap.Instance!.FourPlayerLayout!.DoubleRent.Play(() => { }));
    });

    /// <summary>What the "i" of the loan panel says.</summary>
    [Page]
    static Node Explanation() => MatchStage.Show(GameMode.OfflineBot, match =>
    {
        match.boardManager!.tileLoanPanel!.ShowForTile(match.boardManager.GetTileById(5));
        Host.Current.Root.Find<InfoToggleWidget>()!.OpenInfoPanel();
    });

    /// <summary>Most tiles have their owners, and the first houses stand.</summary>
    static void HalfWay(GameManager match)
    {
        var board = match.boardManager!;
        var properties = board.GetPropertyTiles().ToArray();
        int[][] owned = [[0, 1, 6], [2, 3, 5], [4, 7, 8, 9], [10, 12, 13]];
        foreach (var seat in match.playerList)
        {
            board.SetPawn(seat.pawn, 3 + seat.id * 5);
            foreach (var property in owned[seat.id])
                properties[property].BuyTile(seat, animateVisual: false);
        }

        board.UpdateDevelopment(properties[0].GetId(), 2, false);
        board.UpdateDevelopment(properties[1].GetId(), 1, false);
        match.playerList[3].EconomySpend(match.is2Versus2Mode ? 0 : 750, logType.Tax);
        match.playerList[1].EconomyReceive(400, logType.GoReward);
    }

    static void PassTurnTo(GameManager match, int seat)
    {
        match.currentPlayer!.OnEndTurn();
        match.currentPlayer = match.playerList[seat];
        match.StartTurn();
    }

    static void Later(double seconds, Action call) => Host.Current.After(seconds, call);
}
