/*
 * Opens the tax, chance, jail and auction panels in states chosen by hand. Most pages go through
 * OnBoard, which takes the panel from GameUICache and hands it over with the board and seats of a
 * match from TilePanelPages. The callbacks given to the panels are empty, so an answer leads
 * nowhere. AuctionLed and AuctionBehindChat use a MatchStage instead and start a real auction
 * through the match's auctionManager.
 */
namespace Brelta.Gallery;

/// <summary>What else a match asks of a player.</summary>
static class DecisionPages
{
    /// <summary>
    /// The cached panel is taken as present, so T must be a popup that GameUICache can load.
    /// </summary>
    static Node OnBoard<T>(Action<T, BoardManager, IReadOnlyList<Player>> show, GameMode mode = GameMode.FakeOnline4Player) where T : GameUIPopup =>
        TilePanelPages.Match(mode, (board, seats) => show(GameUICache.GetOrLoadSync<T>()!, board, seats));

    [Page]
    static Node Tax() => OnBoard<TileTaxPanel>((panel, board, _) => panel.LandOnTile(board.GetTileById(15)!, () => { }));

    /// <summary>The player owns nothing that could be sold for it.</summary>
    static void MakePoor(Player seat)
    {
        seat.config.money = 6;
        // The display takes its amount from the config, so it is refreshed after the change.
        seat.RefreshMoneyDisplayFromConfig();
    }

    [Page]
    static Node TaxBeyondMeans() => OnBoard<TileTaxPanel>((panel, board, seats) =>
    {
        MakePoor(seats[0]);
        panel.LandOnTile(board.GetTileById(15)!, () => { });
    });

    [Page(seconds: 1.75)]
    static Node TaxPaid() => OnBoard<TileTaxPanel>((panel, board, _) =>
    {
        panel.LandOnTile(board.GetTileById(15)!, () => { });
        // The tap comes 1.2 s after the panel opens and the page is drawn at 1.75 s, so the
        // picture shows at most 0.55 s of what follows.
        Host.Current.After(1.2, () => panel.payButton.Pressed!());
    });

    /// <summary>
    /// The number is an index into the catalog, counted from zero, and must lie within it.
    /// </summary>
    static ChanceCardConfig Card(int number) => new(ChanceCardManager.Catalog[number]);

    static Node Chance(int card, bool isPoor = false) => OnBoard<ChanceCardPanel>((panel, _, seats) =>
    {
        // Done before the card lands, so that the panel meets a purse that is already short.
        if (isPoor)
            MakePoor(seats[0]);
        panel.Initalize(canSpendGem: true);
        // The remainder varies the tickets between pages: card 0 and card 33 get none, card 10 and
        // card 25 get one.
        panel.SetPrice(5, ticketCount: card % 3);
        panel.LandOnTile(Card(card), () => { }, () => { });
    });

    [Page]
    static Node ChanceMove() => Chance(0);

    [Page]
    static Node ChanceGain() => Chance(10);

    [Page]
    static Node ChanceLoss() => Chance(25);

    [Page]
    static Node ChanceBeyondMeans() => Chance(33, isPoor: true);

    /// <summary>The new card pushes the old one aside.</summary>
    [Page(seconds: 1.25)]
    static Node ChanceRedraw() => OnBoard<ChanceCardPanel>((panel, _, _) =>
    {
        panel.Initalize(canSpendGem: true);
        panel.SetPrice(5, ticketCount: 2);
        panel.LandOnTile(Card(26), () => { }, () => { });
        // The swap starts at 1 s and the page is drawn at 1.25 s, which catches the cards in
        // motion. A longer page would show only the new card at rest.
        Host.Current.After(1, () => panel.ReDrawCard(Card(12), () => { }));
    });

    [Page(seconds: 0.7)]
    static Node Arrest() => OnBoard<JailPanel>((panel, _, _) => panel.LandOnTile(() => { }, 3));

    /// <summary>
    /// Makes the same call as Arrest, and differs only in being drawn 0.4 s later.
    /// </summary>
    [Page(seconds: 1.1)]
    static Node ArrestCuffed() => OnBoard<JailPanel>((panel, _, _) => panel.LandOnTile(() => { }, 3));

    [Page]
    static Node BreakJail() => OnBoard<BreakJail>((panel, _, seats) =>
    {
        // The panel is given only the seat, so the jail state has to be on it beforehand.
        seats[0].isInJail = true;
        panel.ShowBreakPanel(seats[0]);
    });

    [Page]
    static Node BreakJailBeyondMeans() => OnBoard<BreakJail>((panel, _, seats) =>
    {
        MakePoor(seats[0]);
        seats[0].isInJail = true;
        // Money, jail flag and jail turn are all set before the panel opens for this seat.
        seats[0].SetAuthoritativeJailTurn(Player.FirstJailTurnWithFine);
        panel.ShowBreakPanel(seats[0]);
    }, GameMode.Online4Player);

    /// <summary>
    /// Fills the panel with fixed data and runs no auction, so the countdown and the bids are those
    /// written here.
    /// </summary>
    static Node Bidding(int tileId = 19, bool isSold = false, GameMode mode = GameMode.FakeOnline4Player) => OnBoard<AuctionPanel>((panel, board, seats) =>
    {
        var tile = board.GetTileById(tileId)!;
        // Each participant tuple is seat, bid and whether it gave up. Seat 1 leads with 60, which
        // must agree with HighestBid; the local seat 0 stands at 50 and would bid 70 next.
        var data = new AuctionPanelData
        {
            Tile = tile,
            TileName = tile.GetName(),
            TileSprite = tile.GetSprite(),
            TileColor = tile.GetTileColor(),
            TilePrice = tile.GetPrice(),
            RemainingSeconds = 3.4f,
            HighestBid = 60,
            OwnMoney = 800,
            NextBid = 70,
            CanBid = true,
            CanGiveUp = true,
            Participants = [.. new[] { (1, 60, false), (0, 50, false), (3, 30, false), (2, 10, true) }.Select(bid => new AuctionParticipantViewData(
                seats[bid.Item1].config.playerInfo.playerName!, bid.Item1, bid.Item2, bid.Item3, bid.Item1 == 0, seats[bid.Item1].config.playerColorType))],
        };
        panel.ShowPanel(data, () => { }, () => { });
        if (isSold)
            Host.Current.After(0.7, () => panel.PlaySoldStampThenClose(-1, () => { }));
    }, mode);

    [Page]
    static Node AuctionBids() => Bidding();

    /// <summary>Teams bid for the place with the longest name.</summary>
    [Page]
    static Node AuctionTeams() => Bidding(tileId: 8, mode: GameMode.FakeOnline2Vs2Player);

    /// <summary>Whoever opens an auction leads it.</summary>
    [Page]
    static Node AuctionLed() => MatchStage.Show(GameMode.FakeOnline4Player, match => OfferToAll(match, starter: 0));

    [Page]
    static Node AuctionBehindChat() => MatchStage.Show(GameMode.FakeOnline4Player, match =>
    {
        // Turn and chat are set before the auction starts, so that it opens with the chat already
        // there.
        match.currentPlayer = match.playerList[1];
        GameUICache.GetOrLoadSync<GameChatPanel>()!.Open();
        OfferToAll(match, starter: 1);
    });

    static void OfferToAll(GameManager match, int starter)
    {
        // The selection and the start must name the same tile, here 1.
        match.auctionManager!.ApplyAuctionTileSelection([1]);
        match.auctionManager.TryStartAuction(match.playerList[starter], match.boardManager!.GetTileById(1), serverMessage: false);
    }

    /// <summary>
    /// The stamp begins at 0.7 s and the page is drawn at 1 s, so it is caught shortly after.
    /// </summary>
    [Page]
    static Node AuctionSold() => Bidding(isSold: true);
}
