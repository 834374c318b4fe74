namespace Brelta.Client;

// Rent in a match of the server. For a utility the server rolls first, and the own rent is shown when the own die lies.
public partial class Player
{
    /// <summary>The die for a utility's rent is offered to the person.</summary>
    bool awaitingPublicServiceRentDice;

    /// <summary>The person has agreed to pay whatever the die says.</summary>
    bool awaitingUtilityRentAfterPanelPay;

    /// <summary>The utility whose die was shown in this turn. It may be told twice.</summary>
    int lastPresentedUtilityRentDiceTileId = NoTile;

    /// <summary>The server's rent, held back while the die rolls.</summary>
    (Tile Tile, int Paid)? pendingAuthoritativeUtilityRent;

    bool IsAwaitingUtilityDie => awaitingPublicServiceRentDice || awaitingUtilityRentAfterPanelPay;

    public bool IsAwaitingUtilityRentToss => IsAwaitingUtilityDie && !dice.IsRolling;

    public int GetAwaitingUtilityRentTileId => IsAwaitingUtilityRentToss ? publicServiceRentTileId : NoTile;

    void ClearUtilityRentWaits()
    {
        awaitingPublicServiceRentDice = awaitingUtilityRentAfterPanelPay = false;
        ClearPublicServiceRentTile();
    }

    void ClearAuthoritativeUtilityRentPresentationState()
    {
        ClearUtilityRentWaits();
        lastPresentedUtilityRentDiceTileId = NoTile;
    }

    void RequestRent(Tile tile)
    {
        var tileId = tile.GetId();
        var isUtility = tile.GetTileType() == TileType.PublicService;
        EnsureUtilityDie(tile);
        LeaveLandingToServer();
        if (isBroke || !tile.IsOwnedForLanding || HasAuthoritativeRentPresentationForTile(tileId))
            return;
        ToastInsufficientMoneyIfCantAfford(RentDueOn(tile));
        var request = MatchDataJson.RentTileRequest(tileId, GetThisPlayerUserId, isUtility ? tile.pendingUtilityDiceRoll : -1,
            moveSeq: moveSession.MoveSeqForRequest, landingTileId: tileId);
        if (TrySetState(OpCodes.RentTile, request) && CanPredictLandingEconomyForTile(tileId) && TryApplyPredictedRentLocally(tile))
            tile.ClearPendingUtilityDiceRoll();
    }

    /// <summary>
    /// Pays the rent ahead of the server. True also where nothing is due. What becomes of a single seat that can't pay is
    /// left to the server.
    /// </summary>
    public bool TryApplyPredictedRentLocally(Tile tile) =>
        !isBroke && (!OwesRentOn(tile) || ((PlaysInTeams || CanAffordRentOnTile(tile)) && PredictPayment(RentDueOn(tile), logType.Rent, RentOptions(tile))));

    public bool HasAuthoritativeRentPresentationForTile(int tileId) => EconomyAlreadyConsumed(EconomyDedupeKeyRent(tileId));

    static EconomyOptions RentOptions(Tile tile) => new() { Peer = ResolveRentPayeePlayer(tile), Tile = tile, DedupeKey = EconomyDedupeKeyRent(tile.GetId()) };

    public void ApplyAuthoritativeRentBroadcast(Tile tile, int serverPaid)
    {
        if (isThisPlayer && dice.IsRolling && tile.GetTileType() == TileType.PublicService)
        {
            pendingAuthoritativeUtilityRent = (tile, serverPaid);
            return;
        }
        var due = RentDueOn(tile);
        if (serverPaid >= 1 || due >= 1)
            PresentPayment(ResolveAuthoritativePaidAmount(serverPaid, due), due, logType.Rent, RentOptions(tile) with { MutateWallet = false });
        tile.ClearPendingUtilityDiceRoll();
        ClearUtilityRentWaits();
        OnLandingSettledByServer();
    }

    /// <summary>True when the rent is taken care of.</summary>
    public bool QueueAuthoritativePublicServiceRentAfterUtilityDice(int tileId, int rentPaid, int utilityDice)
    {
        if (!isOnline || utilityDice < 1 || board.GetTileById(tileId) is not { } tile)
            return false;
        tile.SetPendingUtilityDiceRoll(utilityDice);
        ApplyAuthoritativeRentBroadcast(tile, rentPaid);
        return true;
    }

    bool TryFlushPendingAuthoritativePublicServiceRent()
    {
        if (dice.IsRolling || pendingAuthoritativeUtilityRent is not var (tile, paid))
            return false;
        pendingAuthoritativeUtilityRent = null;
        ApplyAuthoritativeRentBroadcast(tile, paid);
        return true;
    }

    /// <param name="paysAtOnce">Else the rent panel shows the result first.</param>
    void ActivateDiceForPublicServiceRent(int tileId, bool paysAtOnce)
    {
        if (BlocksGameplayNetworkSends)
            return;
        OweRollForPublicService(tileId);
        awaitingPublicServiceRentDice = true;
        awaitingUtilityRentAfterPanelPay = paysAtOnce;
        lastPresentedUtilityRentDiceTileId = NoTile;
        SetUnCompletedAction(null);
        ClearMovementPreviewForActionDice();
        CloseOwnPanels();
        dice.ActiveDicePlace(true);
        if (isAutoPlayActive)
            AutoRoll(() => TossDice(tileId));
        else
            RequestModeADicePrompt();
    }

    void RollOfferedUtilityDie()
    {
        awaitingPublicServiceRentDice = false;
        TossDice(publicServiceRentTileId);
    }

    void PlayUtilityRentToss(int face, int tileId)
    {
        if (lastPresentedUtilityRentDiceTileId == tileId || board.GetTileById(tileId) is not { } tile)
            return;
        lastPresentedUtilityRentDiceTileId = tileId;
        awaitingPublicServiceRentDice = false;
        ForgetMovementRoll();
        NameRent(tile, tile.GetPublicServiceRentForDiceRoll(face));
        ClearMovementPreviewForActionDice();
        MirrorTurnTimerFromServer(broadcastToPeers: true);
        RollServerDie(face, () => OnUtilityRentDieShown(face, tile));
    }

    void OnUtilityRentDieShown(int face, Tile tile)
    {
        var paysAtOnce = awaitingUtilityRentAfterPanelPay;
        dice.LastValue = -1;
        ClearUtilityRentWaits();
        if (TryFlushPendingAuthoritativePublicServiceRent() || HasAuthoritativeRentPresentationForTile(tile.GetId()) || !IsMyTurn)
            return;
        tile.SetPendingUtilityDiceRoll(face);
        if (IsServerBot || ShouldSuppressHumanControlsForServerAutoMode || skipInteractiveLandingFromTurnTimeout)
        {
            ApplyAuthoritativePublicServiceRentPresentation(tile);
        }
        else if (paysAtOnce || isAutoPlayActive)
        {
            RequestRent(tile);
        }
        else if (isThisPlayer)
        {
            void Pay() => RequestRent(tile);
            SetUnCompletedAction(Pay);
            PrepareInteractiveLandingPanelTurnTimer();
            board.tileLandBoughtPanel?.LandOnTile(tile, Pay, face);
        }
    }

    /// <summary>
    /// Shows the rent with its die when the server plays the seat. How much a seat pays that hasn't got it all, only the
    /// server knows.
    /// </summary>
    void ApplyAuthoritativePublicServiceRentPresentation(Tile tile)
    {
        if (OwesRentOn(tile) && CanAffordRentOnTile(tile))
            EconomySpend(RentDueOn(tile), logType.Rent, RentOptions(tile) with { MutateWallet = false });
    }
}
