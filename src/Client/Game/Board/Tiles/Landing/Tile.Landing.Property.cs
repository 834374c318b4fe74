/*
 * Settles a landing by asking in turn whether rent is due, whether the tile is already held, and
 * whether the player will buy. The two entry methods first set the player's uncompleted action,
 * then LandOnBuyable picks a way by mode: panels for a person in turn, delayed actions for bots
 * and auto play, or an immediate result. The ways end in a payment, a purchase, an auction, or
 * EndLanding, unless the server settles the landing.
 */
namespace Brelta.Client;

// Landing on what can be bought. Streets and stations know their rent; for a utility the seat rolls a die first,
// and otherwise takes the same ways.
public partial class Tile
{
    bool IsUtility => GetTileType() == TileType.PublicService;

    void LandOnPropertyTile(Player player, LandOnMode mode)
    {
        ConfigurePropertyRentUncompletedAction(player);
        LandOnBuyable(player, mode);
    }

    /// <summary>
    /// Passing null also clears an action left from before, so a landing without rent has nothing
    /// to carry out.
    /// </summary>
    void ConfigurePropertyRentUncompletedAction(Player player) => player.SetUnCompletedAction(player.OwesRentOn(this) ? () => player.PayRent(GetId()) : null);

    void LandOnPublicServiceTile(Player player, LandOnMode mode)
    {
        // While rent is due, the step of the walk stays: it lands again, without panels, and so rolls and pays.
        if (!player.OwesRentOn(this))
            player.SetUnCompletedAction(null);
        LandOnBuyable(player, mode);
    }

    void LandOnBuyable(Player player, LandOnMode mode)
    {
        // The order of the guards matters: a player whose economy is left to the server is caught
        // before the question of turn, so nothing is bought or paid here for them. A mode not
        // listed does nothing.
        switch (mode)
        {
            case LandOnMode.PlayableHuman when player.IsMyTurn:
                LandOnPropertyPlayableHuman(player);
                break;
            case LandOnMode.PlayableHuman:
                LandOutOfTurn(player);
                break;
            case LandOnMode.Bot:
                LandOnPropertyBot(player);
                break;
            case LandOnMode.AutoPlay:
                HandleAutomatedStreet(player);
                break;
            case LandOnMode.SkipInteractivePanels when player.ShouldDeferLandingEconomyToServer:
                DeferOrchestratedLandingEconomyToServer(player);
                break;
            case LandOnMode.SkipInteractivePanels when player.IsMyTurn:
                ResolvePropertyLandWithoutPanels(player);
                break;
            case LandOnMode.SkipInteractivePanels:
                LandOutOfTurn(player);
                break;
        }
    }

    void LandOnPropertyPlayableHuman(Player player)
    {
        if (player.OwesRentOn(this))
            ShowRentPanelForPlayableHuman(player);
        else if (IsOwnedForLanding)
            EndLanding(player);
        else
            ShowUnboughtTilePanel(player);
    }

    /// <summary>
    /// Pays or ends a landing that asks nobody. A mortgaged tile still goes to the seat's payment, which finds that nothing
    /// is due.
    /// </summary>
    void LandOutOfTurn(Player player)
    {
        // A street held by an opponent goes to payment even without rent due. A utility is left
        // out of that, because PayOnLanding would roll its die for nothing.
        if (player.OwesRentOn(this) || (!IsUtility && IsTileOwnedByOpponentOf(player)))
            PayOnLanding(player);
        else
            EndLanding(player);
    }

    /// <summary>
    /// Rent comes first, then ownership, then money, and only then chance. A bot that cannot afford
    /// the price ends its turn after the delay and does not get as far as offering an auction. On
    /// its own tile, or out of turn, it ends without delay.
    /// </summary>
    void LandOnPropertyBot(Player player)
    {
        if (player.OwesRentOn(this))
            player.BotPlay(() => PayOnLanding(player));
        else if (IsTileOwnedByOpponentOf(player))
            player.BotPlay(() => EndLanding(player));
        else if (IsOwnedForLanding || !player.IsMyTurn)
            EndLanding(player);
        else if (!player.CanSpendMoney(GetPrice()))
            player.BotPlay(() => EndLanding(player));
        else if (Happens(config.BuyTilePercentage))
            player.BotPlay(() => player.BuyTile(GetId()));
        else
            TryStartBotAuction(player, isAutoPlay: false);
    }

    /// <summary>Tries to buy without looking at the price: the purchase itself refuses.</summary>
    void HandleAutomatedStreet(Player player)
    {
        // Unlike the bot's way, ending here also goes through AutoPlay when the tile is its own or
        // it is not in turn.
        if (player.OwesRentOn(this))
            player.AutoPlay(() => PayOnLanding(player));
        else if (IsOwnedForLanding || !player.IsMyTurn)
            player.AutoPlay(() => EndLanding(player));
        else if (Happens(config.BuyTilePercentage))
            player.AutoPlay(() => player.BuyTile(GetId()));
        else
            TryStartBotAuction(player, isAutoPlay: true);
    }

    void ResolvePropertyLandWithoutPanels(Player player)
    {
        // No auction is tried on this way: a tile that is too dear or not wanted just ends the
        // landing.
        if (player.OwesRentOn(this))
            PayOnLanding(player);
        else if (!IsOwnedForLanding && player.CanSpendMoney(GetPrice()) && Happens(config.BuyTilePercentage))
            player.BuyTile(GetId());
        else
            EndLanding(player);
    }

    void PayOnLanding(Player player)
    {
        // A utility's rent depends on a die, so it is rolled here instead of paying at once.
        if (IsUtility)
            PreparePublicServiceDiceAndPay(player);
        else
            player.PayRent(GetId());
    }

    /// <summary>Rolls the die. The rent follows when it has come to rest.</summary>
    void PreparePublicServiceDiceAndPay(Player player) => player.TossDice(GetId());

    static void EndLanding(Player player)
    {
        // Cleared before the turn ends, so that a settled landing leaves no action behind to be
        // carried out.
        player.SetUnCompletedAction(null);
        player.EndMyTurn();
    }

    void ShowRentPanelForPlayableHuman(Player player)
    {
        // A pending roll of 0 means that no die has been thrown yet. With a roll of 4 waiting on a
        // seat's utility, the landing passes on to the panel below, which gets 4 and pays the rent
        // directly. A utility held by the bank takes the rolling way whatever is pending.
        if (IsUtility && (IsBankOwnedForRent || pendingUtilityDiceRoll == 0))
        {
            ShowPublicServiceRentFlow(player);
            return;
        }

        player.PrepareInteractiveLandingPanelTurnTimer();
        int? die = IsUtility ? pendingUtilityDiceRoll : null;
        OpenLandingPanel<TileLandBoughtPanel>(player, panel => panel.LandOnTile(this, () => player.PayRent(GetId()), die));
        if (!IsUtility)
            TutorialManager.instance?.TriggerStep(StepType.EnterOnRentyTile);
    }

    /// <summary>Shows what the die will be multiplied with; paying begins with rolling it.</summary>
    void ShowPublicServiceRentFlow(Player player)
    {
        void Begin() => player.BeginPublicServiceRentAfterPanelPay(GetId());
        // An earlier roll may still be pending on a bank-held utility, and must not count for this
        // visit.
        ClearPendingUtilityDiceRoll();
        player.PrepareInteractiveLandingPanelTurnTimer();
        // The same action serves the stored one and the panel's button, so paying begins alike
        // whichever runs.
        player.SetUnCompletedAction(Begin);
        OpenLandingPanel<TileLandBoughtPanel>(player, panel => panel.LandOnTile(this, Begin, null));
    }

    void ShowUnboughtTilePanel(Player player)
    {
        // Nothing is bought for a person who does not choose.
        player.SetUnCompletedAction(null);
        if (!player.CanSpendMoney(GetPrice()))
        {
            // The purchase says why nothing comes of it, and ends the turn.
            player.BuyTile(GetId());
            return;
        }

        player.PrepareInteractiveLandingPanelTurnTimer();
        // May be null; then the auction button stays hidden, the cost shows as 0 and the auction
        // callback does nothing.
        var auctions = Manager?.auctionManager;
        OpenLandingPanel<TileLandUnBoughtPanel>(player, panel => panel.LandOnTile(
            this,
            () => player.BuyTile(GetId()),
            () => player.PassOnBuyTile(GetId()),
            () => auctions?.TryRequestServerAuctionStart(player, this),
            showAuctionButton: CanBeAuctionedNow(auctions),
            auctionEntryCost: auctions?.EntryCost ?? 0));
        TutorialManager.instance?.TriggerStep(StepType.EnterOnEmptyTile);
    }

    /// <summary>
    /// False without a manager, offline, or while another auction runs.
    /// </summary>
    bool CanBeAuctionedNow(AuctionManager? auctions) =>
        Manager?.IsOnlineOrFakeOnline == true && auctions is { HasActiveAuction: false } && auctions.IsAuctionEligibleTile(this);

    /// <summary>An automated seat that did not want the tile may still offer it to everybody.</summary>
    void TryStartBotAuction(Player player, bool isAutoPlay)
    {
        void Later(Action action)
        {
            if (isAutoPlay)
                player.AutoPlay(action);
            else
                player.BotPlay(action);
        }

        var auctions = Manager?.auctionManager;
        // Auto play puts each outcome behind its delay. A bot waits when offline or when it starts
        // an auction, but ends at once when the tile cannot be auctioned or chance decides against
        // it.
        if (Manager is { IsOnlineOrFakeOnline: false } || (isAutoPlay && !CanBeAuctionedNow(auctions)))
            Later(() => EndLanding(player));
        else if (!CanBeAuctionedNow(auctions))
            EndLanding(player);
        else if (Happens(config.BotAuctionChance))
            Later(StartAuction);
        else if (isAutoPlay)
            Later(() => EndLanding(player));
        else
            EndLanding(player);

        void StartAuction()
        {
            // Reached only after CanBeAuctionedNow held, which rules out null. The start can still
            // be refused after the delay, and then the turn must be ended here. The message goes
            // out only once the auction has started.
            if (auctions!.TryStartAuction(player, this, serverMessage: false))
                player.SendAuctionStart(GetId());
            else
                EndLanding(player);
        }
    }
}
