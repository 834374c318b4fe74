using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>Plays the seat of one game by pressing what is on its screen, now this and now that, as the world's seed has it.</summary>
public sealed class OnlinePlayer(Device game)
{
    /// <summary>The button that it has opened a tile's details for.</summary>
    Func<TileDetailBoughtPanel, Button>? errand;

    int errandsThisTurn;

    public Device Game => game;

    /// <summary>How often it has done what, such as "buy" or "reroll".</summary>
    public Dictionary<string, int> Deeds { get; } = [];

    /// <summary>When it last asked for a building, a loan or something of the market.</summary>
    public double LastErrandAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Presses nothing.</summary>
    public bool IsIdle { get; set; }

    /// <summary>When it is broke it goes home instead of watching on.</summary>
    public bool LeavesWhenBroke { get; set; }

    static GameManager Match => GameManager.Instance!;

    static Player Me => Match.thisPlayer!;

    static T? Open<T>() where T : GameUIPopup => GameUICache.TryGet<T>(out var panel) && panel.IsOpen ? panel : null;

    /// <summary>Presses one thing, if there is anything to press.</summary>
    public void Act()
    {
        game.TakeThread();
        if (IsIdle || GameManager.Instance is not { gameStarted: true, thisPlayer: not null })
            return;
        if (Open<YouAreBorkePanel>() is { } broke)
            Choose(LeavesWhenBroke ? (broke.homeButton, "go home", 1) : (broke.watchButton, "watch", 1));
        // Either kind of panel may lie on top of the other.
        else if (!DecideLanding() & !RunErrand())
            Move();
        // The last press may have been the end of the match.
        else if (GameManager.Instance is { thisPlayer.HasToRaiseMoney: true })
            RaiseMoney();
    }

    /// <summary>Opens one of the tiles that lie bright beside the demand. What follows is an errand like any other.</summary>
    void RaiseMoney()
    {
        if (Me.TilesThatBringMoney.ToArray() is not [_, ..] tiles)
            return;
        var tile = tiles[game.World.Random.Next(tiles.Length)];
        errand = tile.GetOfferPrice() > 0 ? details => details.forSaleCancelButton : details => details.loanButton;
        Choose((tile.tileUI, "raise money", 1));
    }

    bool DecideLanding()
    {
        if (Open<AuctionPanel>() is { } auction)
            Choose((auction.bidButton, "bid", 1), (auction.giveUpButton, "give up", 0.5), (null, "", 8));
        else if (Open<TileLandUnBoughtPanel>() is { } free)
            Choose((free.auctionButton, "auction", 20), (free.payButton, "buy", 8), (free.closeButton, "pass", 1));
        else if (Open<TileLandBoughtPanel>() is { } rent)
            Choose((rent.payButton, "rent", 1));
        else if (Open<TileTaxPanel>() is { } tax)
            Choose((tax.payButton, "tax", 1));
        else if (Open<ChanceCardPanel>() is { } chance)
            Choose((chance.okButton, "card", 4), (chance.reDrawButton, "redraw", 1));
        else if (Open<BreakJail>() is { } jail)
            Choose(Way(jail.tryChanceScapeWay, "luck", 3), Way(jail.useMoneyScapeWay, "fine", 3), Way(jail.useCardScapeWay, "escape card", 1));
        else
            return false;
        return true;

        static (Node?, string, double) Way(ScapeWayItem way, string deed, double weight) => (way.IsActive ? way.okButton : null, deed, way.IsActive ? weight : 0);
    }

    bool RunErrand()
    {
        // One may still lie open behind another.
        switch (GameUICache.OpenCards.LastOrDefault(card => card is TileDetailBoughtPanel or TileColorSetPanel or TileLoanPanel or OfferPanel or TileDetailUnBoughtPanel))
        {
            case TileDetailBoughtPanel details:
                Finish(details, details.IsMarketplaceBuyPending, (errand?.Invoke(details), errand?.Invoke(details) == details.forSaleBuyButton ? "buy offered" : "look", 1));
                return true;
            case TileColorSetPanel building:
                Finish(building, building.IsAwaitingServerAction, (building.buildButton, "build", Me.HasToRaiseMoney ? 0 : 8), (building.sellButton, "demolish", 1));
                return true;
            case TileLoanPanel loan:
                Finish(loan, loan.IsLoanRequestPending, (loan.putInLoanButton, "loan", 1), (loan.payLoanButton, "repay", 1));
                return true;
            case OfferPanel offer:
                Finish(offer, false, (offer.okbutton, "offer", 1));
                return true;
            case { } facts:
                Finish(facts, false);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Does what the panel is for, or closes it where that can't be done.</summary>
    void Finish(GameUIPopup panel, bool isWaiting, params (Node? Button, string Deed, double Weight)[] ways)
    {
        if (isWaiting)
            return;
        if (ways.Any(way => way.Button is Button { ActiveInTree: true, Refused: false, Interactable: true }) && (Me.HasToRaiseMoney || errandsThisTurn++ < 12))
        {
            LastErrandAt = game.World.Seconds;
            Choose(ways);
        }
        else
        {
            Choose((panel.closeButton, "close", 1));
        }
    }

    void Move()
    {
        if (!Me.IsMyTurn)
            errandsThisTurn = 0;
        // Mostly before the roll, but buildings, loans and the market are open at any time.
        if (!Me.isBroke && game.World.Random.Next(Me.dice.IsClickable ? 1 : 10) == 0 && TryOpenTile())
            return;
        if (Me.dice.IsClickable)
            Choose((Me.dice, "roll", 1));
        else if (Me.pawn.Pressed is not null)
            Choose((Me.pawn, "walk", 12), (Me.thisPlayerUI?.Find<RerollButton>(), "reroll", 1));
    }

    bool TryOpenTile()
    {
        var tiles = Match.boardManager!.GetPropertyTiles().Where(tile => tile.IsOwnedForLanding && tile != Me.pawn.finalTile).ToArray();
        if (errandsThisTurn > 6 || tiles.Length == 0 || game.World.Random.Next(3) == 0)
            return false;
        var tile = tiles[game.World.Random.Next(tiles.Length)];
        errand = ErrandAt(tile, game.World.Random.Next(12));
        return errand is not null && Choose((tile.tileUI, "look", 1));
    }

    static Func<TileDetailBoughtPanel, Button>? ErrandAt(Tile tile, int mood)
    {
        var isOwn = tile.IsOwnedByPlayerOrTeammate(Me);
        if (tile.GetOfferPrice() > 0)
            return !isOwn ? details => details.forSaleBuyButton : mood < 3 ? details => details.forSaleCancelButton : null;
        if (!isOwn)
            return null;
        if (tile.IsInLoan || (mood == 0 && Match.IsDifficultMode))
            return details => details.loanButton;
        if (tile.IsInCompleteSet)
            return details => details.buildButton;
        return mood == 1 ? details => details.sellbutton : null;
    }

    /// <param name="ways">One without a button and without a name is to wait.</param>
    bool Choose(params (Node? Button, string Deed, double Weight)[] ways)
    {
        var open = ways.Where(way => way.Button is null ? way.Deed == "" : CanPress(way.Button)).ToArray();
        var drawn = game.World.Random.NextDouble() * open.Sum(way => way.Weight);
        if (open.FirstOrDefault(way => (drawn -= way.Weight) < 0) is not ({ } button, var deed, _))
            return false;
        game.Press(button.ScreenRect.Center);
        Deeds[deed] = Deeds.GetValueOrDefault(deed) + 1;
        return true;
    }

    /// <summary>A person sees it, can reach it, and would try it.</summary>
    bool CanPress(Node button)
    {
        if (!button.ActiveInTree || button is Button { Refused: true } or Button { Interactable: false })
            return false;
        var point = button.ScreenRect.Center;
        var reached = new Rect(0, 0, game.CanvasSize.X, game.CanvasSize.Y).Contains(point) ? game.Input.NodeAt(point) : null;
        return reached is not null && (reached.IsWithin(button) || button.IsWithin(reached));
    }
}
