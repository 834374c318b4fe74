/*
 * Shows the tutorial's choice, film and cards. One Card method plays the offline tutorial and
 * steps through its cards until the wanted one is up. The other sets up a match, arranges a
 * situation on the board and triggers the step that belongs to it. The pages only name the card or
 * the situation.
 */
namespace Brelta.Gallery;

static class TutorialPages
{
    [Page]
    static Node TutorialChoose() => DialogPages.OverHome(new TutorialChoosePopup());

    [Page(seconds: 4.6)]
    static Node TutorialFilm() => DialogPages.OverHome(new TutorialVideoPopup());

    /// <summary>
    /// The same popup as in TutorialFilm, left to run for 31 seconds instead of 4.6.
    /// </summary>
    [Page(seconds: 31)]
    static Node TutorialFilmEnd() => DialogPages.OverHome(new TutorialVideoPopup());

    [Page(seconds: 20)]
    static Node TutorialWelcome() => Card(1);

    [Page(seconds: 20)]
    static Node TutorialRoll() => Card(3);

    [Page(seconds: 20)]
    static Node TutorialWalk() => Card(4);

    [Page(seconds: 20)]
    static Node TutorialBuy() => Card(5);

    [Page(seconds: 20)]
    static Node TutorialOwnTile() => Card(7);

    [Page(seconds: 20)]
    static Node TutorialBuild() => Card(9);

    /// <summary>A newcomer has done what the cards say, up to this one.</summary>
    static Node Card(int number)
    {
        var host = Host.Current;
        // Runs on the real clock, since the game's own clock stops while a card is up. Each
        // stopped tick takes one off number: Card(3) presses at 2 and at 1, then leaves the third
        // card standing. A tick that finds the clock still stopped after a press counts as another
        // card.
        host.Every(0.5, () =>
        {
            // The game stands still once a card is up.
            if (host.Clock.Scale > 0 || --number < 1)
                return;
            var button = host.Root.Find<TutorialCard>()!.nextStepButton;
            // A card without an active button waits for the lifted control to be pressed. If that
            // control has no action itself, the tile inside it has.
            var control = button.Active ? button : host.Root.Find<Node>("Lifted")!.Children[^1];
            (control.Pressed ?? control.Find<TileDisplay>()!.Pressed)!();
        }, ClockKind.Real);
        return MatchStage.Show(GameMode.OfflineTutorial, static _ => { });
    }

    /// <summary>A card that something in the match has brought up.</summary>
    static Node Card(StepType about, Action<BoardManager, IReadOnlyList<Player>> arrange) => TilePanelPages.Match(GameMode.FakeOnline4Player, (board, seats) =>
    {
        // The tutorial is placed, reset and initialized before the board is arranged. The step
        // comes last, when the panel it speaks about is open.
        var tutorial = new TutorialManager();
        PopupUICanves.instance!.PlaceInLayer(tutorial, GameUILayer.TopOverlay);
        TutorialManager.ResetTutorial();
        tutorial.Initialize();
        arrange(board, seats);
        tutorial.TriggerStep(about);
    });

    [Page(seconds: 2)]
    static Node TutorialChance() => Card(StepType.EnterOnChance, (board, _) =>
        GameUICache.GetOrLoadSync<ChanceCardPanel>()!.LandOnTile(new ChanceCardConfig(ChanceCardManager.Catalog[11]), null, null));

    /// <summary>
    /// The tile belongs to seats[1] here, so that rent is due; TutorialSell gives the same tile to
    /// seats[0].
    /// </summary>
    [Page(seconds: 2)]
    static Node TutorialRent() => Card(StepType.EnterOnRentyTile, (board, seats) =>
    {
        var tile = board.GetTileById(13)!;
        tile.BuyTile(seats[1], animateVisual: false);
        board.tileLandBoughtPanel!.LandOnTile(tile, () => { });
    });

    [Page(seconds: 2)]
    static Node TutorialJail() => Card(StepType.OnGoToJail, (board, _) => board.jailPanel!.LandOnTile(() => { }, 3));

    [Page(seconds: 2)]
    static Node TutorialSell() => Card(StepType.ClickOnBoughTile, (board, seats) =>
    {
        var tile = board.GetTileById(13)!;
        tile.BuyTile(seats[0], animateVisual: false);
        board.tileDetailBoughtPanel!.ShowTile(tile);
    });

    [Page(seconds: 2)]
    static Node TutorialOffer() => Card(StepType.OfferToSell, (board, seats) => board.offerPanel!.ShowSellOffer(board.GetTileById(13)!));

    /// <summary>
    /// Nothing is arranged, so the card stands over the untouched match.
    /// </summary>
    [Page(seconds: 2)]
    static Node TutorialPoor() => Card(StepType.DangerOfBroke, (_, _) => { });
}
