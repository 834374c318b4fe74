/*
 * Shows the tutorial's opening popups and its cards. Cards are reached in two ways, by two methods
 * named Card: the one with a number plays the offline tutorial and presses its way forward, and
 * the one with an action puts a fresh TutorialManager over a four-player match and brings about a
 * single event. Give hands tiles to a seat for the second kind. Pages of the first kind need 20
 * seconds, since the match runs between cards.
 */
namespace Brelta.Gallery;

static class TutorialPages
{
    [Page]
    static Node TutorialChoose() => DialogPages.OverHome(new TutorialChoosePopup());

    /// <summary>
    /// The same popup as in TutorialFilmEnd, seen at 4.6 seconds there instead of 31.
    /// </summary>
    [Page(seconds: 4.6)]
    static Node TutorialFilm() => DialogPages.OverHome(new TutorialVideoPopup());

    [Page(seconds: 31)]
    static Node TutorialFilmEnd() => DialogPages.OverHome(new TutorialVideoPopup());

    [Page(seconds: 20)]
    static Node TutorialWelcome() => Card(1);

    [Page(seconds: 20)]
    static Node TutorialRoll() => Card(3);

    [Page(seconds: 20)]
    static Node TutorialWalk() => Card(4);

    /// <summary>A newcomer has done what the cards say, up to this one.</summary>
    static Node Card(int number)
    {
        var host = Host.Current;
        // Looks every half second of real time, because the game's clock does not move while a
        // card is up. With number 3, the first two looks at a halted game lower it to 2 and 1 and
        // press; the third lowers it to 0 and leaves card 3 standing. While the game runs, the
        // first condition ends the test and number keeps its value. Card(1) presses nothing.
        host.Every(0.5, () =>
        {
            // The game stands still once a card is up.
            if (host.Clock.Scale > 0 || --number < 1)
                return;
            var button = host.Root.Find<TutorialCard>()!.nextStepButton;
            // Cards without an active button wait for a tap on the part of the match they have
            // lifted, the last child of Lifted. Its own Pressed is used, or else that of the
            // TileDisplay inside it; with neither, the call throws.
            var control = button.Active ? button : host.Root.Find<Node>("Lifted")!.Children[^1];
            (control.Pressed ?? control.Find<TileDisplay>()!.Pressed)!();
        }, ClockKind.Real);
        return MatchStage.Show(GameMode.OfflineTutorial, static _ => { });
    }

    /// <summary>A card that something in the match has brought up.</summary>
    static Node Card(Action<TutorialManager, BoardManager, IReadOnlyList<Player>> arrange) => TilePanelPages.Match(GameMode.FakeOnline4Player, (board, seats) =>
    {
        var tutorial = new TutorialManager();
        // The manager is placed, reset and initialised before the action runs, since the action
        // may trigger steps on it at once.
        PopupUICanves.instance!.PlaceInLayer(tutorial, GameUILayer.TopOverlay);
        TutorialManager.ResetTutorial();
        tutorial.Initialize();
        arrange(tutorial, board, seats);
    });

    /// <summary>
    /// Makes the seat owner without animation and returns the tile, so that a call can stand as an
    /// argument. The tile is then owned before the outer method runs, as with OwnColor, where the
    /// second street completes the pair first. An unknown id throws.
    /// </summary>
    static Tile Give(this BoardManager board, int tileId, Player seat)
    {
        var tile = board.GetTileById(tileId)!;
        tile.BuyTile(seat, animateVisual: false);
        return tile;
    }

    [Page(seconds: 2)]
    static Node TutorialBuy() => Card((tutorial, board, seats) =>
    {
        board.SetPawn(seats[0].pawn, 13);
        // The panel is opened before the step is triggered, so the card comes up over it.
        GameUICache.GetOrLoadSync<TileLandUnBoughtPanel>()!.LandOnTile(board.GetTileById(13)!, () => { }, () => { }, () => { }, showAuctionButton: false, auctionEntryCost: 10);
        tutorial.TriggerStep(StepType.EnterOnEmptyTile);
    });

    [Page(seconds: 2)]
    static Node TutorialBought() => Card((tutorial, board, seats) =>
    {
        board.SetPawn(seats[0].pawn, 13);
        tutorial.TriggerStep(StepType.BuyTile, board.Give(13, seats[0]));
    });

    [Page(seconds: 2)]
    static Node TutorialOwnColor() => Card((tutorial, board, seats) =>
    {
        board.Give(4, seats[0]);
        tutorial.TriggerStep(StepType.OwnColor, board.Give(5, seats[0]));
    });

    [Page(seconds: 3)]
    static Node TutorialOpenBuilding() => Card((tutorial, board, seats) =>
    {
        board.Give(4, seats[0]);
        var tile = board.Give(5, seats[0]);
        tutorial.TriggerStep(StepType.OwnColor, tile);
        // Needs the real clock, because the card of OwnColor stops the game's own. The click comes
        // a second after the card, with two more left for the page.
        Host.Current.After(1, tile.HandleTileClick, ClockKind.Real);
    });

    [Page(seconds: 2)]
    static Node TutorialBuild() => Card((_, board, seats) =>
    {
        board.Give(4, seats[0]);
        // No step is triggered by hand here, nor in TutorialBuilt, TutorialJail and TutorialSell;
        // the card has to come from the action itself.
        board.ShowColorSetPanel(board.Give(5, seats[0]).GetTileColor(), seats[0]);
    });

    [Page(seconds: 2)]
    static Node TutorialBuilt() => Card((_, board, seats) =>
    {
        board.Give(4, seats[0]);
        seats[0].BuildHouseOnSet(board.Give(5, seats[0]).GetTileColor());
    });

    [Page(seconds: 2)]
    static Node TutorialChance() => Card((tutorial, _, _) =>
    {
        GameUICache.GetOrLoadSync<ChanceCardPanel>()!.LandOnTile(new ChanceCardConfig(ChanceCardManager.Catalog[11]), null, null);
        tutorial.TriggerStep(StepType.EnterOnChance);
    });

    [Page(seconds: 2)]
    static Node TutorialRent() => Card((tutorial, board, seats) =>
    {
        // Seat 1 becomes owner while the arguments are evaluated, so the panel gets a tile on
        // which rent is due. No pawn is moved.
        board.tileLandBoughtPanel!.LandOnTile(board.Give(13, seats[1]), () => { });
        tutorial.TriggerStep(StepType.EnterOnRentyTile);
    });

    [Page(seconds: 2)]
    static Node TutorialJail() => Card((_, board, seats) =>
    {
        board.SetPawn(seats[1].pawn, board.jailTileIndex);
        // The flag and the pawn's place are set before OnReachJail, which only reports the
        // arrival.
        seats[1].isInJail = true;
        seats[1].OnReachJail();
    });

    [Page(seconds: 2)]
    static Node TutorialGo() => Card((tutorial, _, _) => tutorial.TriggerStep(StepType.OnLandOnGo));

    [Page(seconds: 2)]
    static Node TutorialSell() => Card((_, board, seats) => board.tileDetailBoughtPanel!.ShowTile(board.Give(13, seats[0])));

    [Page(seconds: 2)]
    static Node TutorialOffer() => Card((tutorial, board, _) =>
    {
        board.offerPanel!.ShowSellOffer(board.GetTileById(13)!);
        tutorial.TriggerStep(StepType.OfferToSell);
    });

    [Page(seconds: 2)]
    static Node TutorialPoor() => Card((tutorial, _, _) => tutorial.TriggerStep(StepType.DangerOfBroke));
}
