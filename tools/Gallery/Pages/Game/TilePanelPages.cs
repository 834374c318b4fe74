/*
 * Brings a board into a given state and opens the panel for one tile on it. Match supplies the
 * board and the seats; Buy prepares an unbought tile, while Late first hands out three colour
 * groups. RentOfPoor and Details build on Late, for rent that is hard to pay and for the card of a
 * tile. Owners, money, houses and loans are mostly set before the panel opens, since the panel is
 * to show them. Seat 0 is the player of this device.
 */
namespace Brelta.Gallery;

/// <summary>The panels in which a player decides about a tile, over the board on which it lies.</summary>
static class TilePanelPages
{
    /// <summary>
    /// Passes on the match's board and seats as soon as MatchStage.Show hands over the manager. The
    /// board must exist by then.
    /// </summary>
    internal static Node Match(GameMode mode, Action<BoardManager, IReadOnlyList<Player>> arrange) =>
        MatchStage.Show(mode, match => arrange(match.boardManager!, match.playerList));

    static T Panel<T>() where T : GameUIPopup => GameUICache.GetOrLoadSync<T>()!;

    static Node Buy(int tileId, bool hasAuction = false, Action<Tile, Player>? prepare = null) => Match(GameMode.FakeOnline4Player, (board, seats) =>
    {
        var tile = board.GetTileById(tileId)!;
        board.SetPawn(seats[0].pawn, tileId);
        // Runs after the pawn is on the tile and before the panel opens, so a discount or a lack
        // of money is already in place when LandOnTile is called.
        prepare?.Invoke(tile, seats[0]);
        Panel<TileLandUnBoughtPanel>().LandOnTile(tile, () => { }, () => { }, () => { }, hasAuction, 10);
    });

    [Page]
    static Node BuyTile() => Buy(14);

    /// <summary>
    /// Differs from BuyTile in the tile and in hasAuction, which is passed on to the panel together
    /// with an entry cost of 10.
    /// </summary>
    [Page]
    static Node BuyTileAuction() => Buy(1, hasAuction: true);

    [Page]
    static Node BuyTileDiscount() => Buy(10, prepare: (tile, _) => tile.ApplyDiscount(50, showSticker: true));

    [Page]
    static Node BuyTilePoor() => Buy(22, prepare: (_, seat) => seat.config.money = 30);

    [Page]
    static Node RentStreet() => Match(GameMode.FakeOnline4Player, (board, seats) =>
    {
        var tile = board.GetTileById(7)!;
        // The tile needs an owner other than seat 0 before seat 0 lands on it, or there would be
        // no rent to show.
        tile.BuyTile(seats[1], animateVisual: false);
        board.SetPawn(seats[0].pawn, 7);
        Panel<TileLandBoughtPanel>().LandOnTile(tile, () => { });
    });

    /// <summary>Late in a match, on a utility of the bank's rule.</summary>
    [Page]
    static Node RentUtility() => Match(GameMode.FakeOnline2Vs2Player, (board, seats) =>
    {
        GameManager.Instance!.bankRentDoubled = true;
        // Takes the first utility in the board's order instead of a fixed id; First throws if the
        // board has none.
        var tile = board.GetPropertyTiles().First(tile => tile.GetTileType() == TileType.PublicService);
        tile.BuyTile(seats[1], animateVisual: false);
        board.SetPawn(seats[0].pawn, tile.GetId());
        Panel<TileLandBoughtPanel>().LandOnTile(tile, () => { });
    });

    /// <summary>The first two groups belong to the player of this device, the third one to another.</summary>
    static Node Late(GameMode mode, Action<BoardManager, IReadOnlyList<Player>> arrange) => Match(mode, (board, seats) =>
    {
        // Each pair names a seat by its index and the colour it gets. Streets are bought one by
        // one without animation, and arrange runs only when the three groups are complete.
        foreach (var (seat, color) in new[] { (0, TileColor.Brown), (0, TileColor.Cyan), (1, TileColor.Pink) })
        {
            foreach (var street in board.GetTilesByColor(color))
                street.BuyTile(seats[seat], animateVisual: false);
        }

        arrange(board, seats);
    });

    /// <summary>The player has built on two streets, and lands on one of another.</summary>
    static Node RentOfPoor(int money, int housesOfOther) => Late(GameMode.FakeOnline4Player, (board, seats) =>
    {
        // Two houses on each brown street give the player something to sell when the money falls
        // short.
        board.GetTilesByColor(TileColor.Brown).ForEach(street => street.SyncDevelopment(2, hasHotel: false));
        // The first pink street belongs to seat 1 through Late, so rent is due on it.
        var due = board.GetTilesByColor(TileColor.Pink)[0];
        due.SyncDevelopment(housesOfOther, hasHotel: false);
        // Written straight into the config; the refresh that follows brings the shown amount into
        // line with it.
        seats[0].config.money = money;
        seats[0].RefreshMoneyDisplayFromConfig();
        board.SetPawn(seats[0].pawn, due.GetId());
        Panel<TileLandBoughtPanel>().LandOnTile(due, () => { });
    });

    /// <summary>
    /// Six in hand against a street without houses, where RentBeyondMeans sets the same six against
    /// two houses and thus a higher rent.
    /// </summary>
    [Page(2)]
    static Node RentToRaise() => RentOfPoor(money: 6, housesOfOther: 0);

    [Page(2)]
    static Node RentBeyondMeans() => RentOfPoor(money: 6, housesOfOther: 2);

    /// <summary>
    /// Opens the card by a click on the tile, as a player would. The preparation comes after the
    /// groups are handed out and before the click, so it can rely on owners and may change them.
    /// </summary>
    static Node Details(int tileId, Action<BoardManager, IReadOnlyList<Player>>? prepare = null, GameMode mode = GameMode.FakeOnline4Player) => Late(mode, (board, seats) =>
    {
        prepare?.Invoke(board, seats);
        board.GetTileById(tileId)!.HandleTileClick();
    });

    [Page]
    static Node TileDetails() => Details(20);

    [Page]
    static Node TileDetailsAuction() => Details(20, (board, _) => board.UpdateForAuction(20, true));

    /// <summary>A discount is announced while the card of another tile lies open.</summary>
    [Page(2)]
    static Node TileDetailsBesideSeal() => Late(GameMode.FakeOnline4Player, (board, _) =>
    {
        // The click has to come before the discount panel, or no card would lie open beside it.
        board.GetTileById(20)!.HandleTileClick();
        board.GetTileById(11)!.ApplyDiscount(50, showSticker: false);
        Panel<TileDiscountPanel>().ShowForTile(board.GetTileById(11), () => { });
    });

    [Page]
    static Node TileDetailsOwn() => Details(1);

    /// <summary>The own turn begins while the card lies open.</summary>
    [Page]
    static Node TileDetailsAtTurn() => Details(1, (_, seats) => Host.Current.After(0.5, seats[0].StartTurn));

    /// <summary>
    /// The loan is entered without animation before the click, and the match is one of two teams,
    /// unlike the other cards here.
    /// </summary>
    [Page]
    static Node TileDetailsOwnInLoan() => Details(1, (board, _) => board.UpdateTileLoan(1, isInLoan: true, animate: false), GameMode.FakeOnline2Vs2Player);

    /// <summary>
    /// Seat 1 offers the tile for 130 and seat 0 looks at it; in TileDetailsListedOwn seat 0 looks
    /// at an offer of its own.
    /// </summary>
    [Page]
    static Node TileDetailsListed() => Details(7, (board, seats) => seats[1].OfferToSellTile(7, 130));

    [Page]
    static Node TileDetailsListedOwn() => Details(5, (board, seats) => seats[0].OfferToSellTile(5, 130));

    [Page]
    static Node Building() => Late(GameMode.FakeOnline4Player, (board, seats) =>
    {
        // Late has given pink to seat 1, so the streets change hands here before seat 0 can build
        // on them.
        foreach (var street in board.GetTilesByColor(TileColor.Pink))
            board.UpdateWithOwner(street.GetId(), seats[0], animateVisual: false);
        // Two of the pink streets get one house each, which leaves the group unevenly built when
        // the panel opens.
        board.UpdateDevelopment(7, 1, hasHotel: false);
        board.UpdateDevelopment(9, 1, hasHotel: false);
        board.ShowColorSetPanel(TileColor.Pink, seats[0]);
    });

    [Page]
    static Node Loan() => Late(GameMode.FakeOnline4Player, (board, _) => board.tileLoanPanel!.ShowForTile(board.GetTileById(5)));

    [Page]
    static Node LoanDebt() => Late(GameMode.FakeOnline4Player, (board, _) =>
    {
        // Puts the tile in loan first, so the same panel as in Loan opens with a debt instead of
        // an offer of money.
        board.UpdateTileLoan(5, isInLoan: true, animate: false);
        board.tileLoanPanel!.ShowForTile(board.GetTileById(5));
    });

    [Page]
    static Node Offer() => Late(GameMode.FakeOnline4Player, (board, _) => board.offerPanel!.ShowSellOffer(board.GetTileById(5)!));
}
