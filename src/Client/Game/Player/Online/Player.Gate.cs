namespace Brelta.Client;

// Everything that a seat tells its match leaves through one gate. The gate drops what the seat may not say now, and never
// queues or repeats: the caller decides what a refusal means.
public partial class Player
{
    static NetworkGameManager Driver => ServiceLocator.Get<NetworkGameManager>();

    /// <summary>The server moves the money of landings.</summary>
    public bool ShouldDeferLandingEconomyToServer => isOnline;

    /// <summary>Chance cards come from the server; the device never draws.</summary>
    public bool RequiresServerChancePreview => isOnline;

    public bool IsOrchestratedServerBot => isOnline && IsServerBot;

    /// <summary>The seat of the person at this device, in a match of the server. Every other seat only shows what it is told.</summary>
    bool IsOwnOnlineSeat => isOnline && isThisPlayer && !IsServerBot;

    public bool BlocksGameplayNetworkSends => isOnline && isThisPlayer && isServerAutoModeActive;

    public bool ShouldSendSocialRequestToServer => IsOwnOnlineSeat;

    /// <summary>Bidding and building need no turn.</summary>
    public bool ShouldSendAuctionRequestToServer => IsOwnOnlineSeat && !isServerAutoModeActive && !IsReconnectObserveOnly;

    /// <summary>A step of the own turn, as long as the server hasn't taken it over.</summary>
    public bool ShouldSendGameplayRequestToServer =>
        ShouldSendAuctionRequestToServer && !skipInteractiveLandingFromTurnTimeout && !serverTurnCompleteActionActive && IsMyTurn;

    public bool ShouldSendGameplayOpcodeToServer(long opCode) => IsDevelopmentGameplayOpcode(opCode) ? ShouldSendDevelopmentRequestToServer : ShouldSendGameplayRequestToServer;

    public static bool IsSideActionGameplayOpcode(long opCode) => IsDevelopmentGameplayOpcode(opCode) || opCode is OpCodes.OfferSellTile or OpCodes.CancleOffer
        or OpCodes.AuctionBid or OpCodes.AuctionGiveUp or OpCodes.PutTileInLoan or OpCodes.PayLoan or OpCodes.PurchaseTile or OpCodes.MatchLogAdd;

    public static bool IsSocialGameplayOpcode(long opCode) =>
        opCode is OpCodes.SendSicker or OpCodes.SendThrowingItem or OpCodes.SendChatMessage or OpCodes.SetTalking;

    public static bool IsTurnGatedGameplayOpcode(long opCode) => !IsSideActionGameplayOpcode(opCode) && !IsSocialGameplayOpcode(opCode)
        && opCode is not (OpCodes.BackToBeingOnline or OpCodes.ReconnectAnswer or OpCodes.AutoModeExitRequest or OpCodes.BackToGameConnected
            or OpCodes.HeartBeat or OpCodes.PlayerLeft or OpCodes.MatchBrokeRequest);

    /// <summary>True when the message was handed over; the seat never learns whether it arrived.</summary>
    public bool TrySetState(long opCode, string message)
    {
        if (!MaySend(opCode))
            return false;
        TraceTurn("asks for", opCode);
        _ = Driver.SendMatchState(opCode, message);
        // Made in the ring's last moment, these would come back to a turn that this device has given up.
        if (opCode is OpCodes.TossDice or OpCodes.MoveForChance)
            playerTurnManager.ResetTimer();
        return true;
    }

    bool MaySend(long opCode)
    {
        if (!isOnline || IsServerBot)
            return false;
        if (IsSocialGameplayOpcode(opCode))
            return ShouldSendSocialRequestToServer;
        if (!isThisPlayer)
            return !IsBot;
        return IsTurnGatedGameplayOpcode(opCode) || IsDevelopmentGameplayOpcode(opCode) ? ShouldSendGameplayOpcodeToServer(opCode) : !isServerAutoModeActive;
    }

    /// <summary>Tells the others what was said here. What they have told is not told back.</summary>
    void Relay(bool serverMessage, long opCode, string message)
    {
        if (!serverMessage)
            TrySetState(opCode, message);
    }

    static void Trace(string line) => Log.Info(MatchOpcodeDebugLog.Tag, line);
}
