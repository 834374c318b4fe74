/*
 * Listens to the match socket and brings each message to one handler. OnMatchState moves it to the
 * host's queue and lets only the current match through; OnReceivedMatchState logs it and calls
 * Handle, which holds the gates. TryHandleStanding comes first and works on the raw text, even
 * while a reconnect blocks play. What it doesn't know is parsed into flat fields, and
 * PlayHandlerOf picks an action for it, often wrapped to set the order of payment and wallets. A
 * number that neither knows is tried as a bankruptcy answer by its content.
 */
using System.Text;
using Nakama;

namespace Brelta.Client;

// Every message of a match comes in here, passes the gates, and goes to its one handler.
public sealed partial class NetworkGameManager
{
    /// <summary>Listens to the socket again after it was opened. However often it is called, each event is heard once.</summary>
    public void OnConnect()
    {
        if (connection?.Socket is not { } socket)
        {
            Log.Warning(Tag, "Socket is null in OnConnect!");
            return;
        }

        // Taking off a handler that isn't there does nothing, so each pair leaves exactly one.
        // Adding alone would run the handler twice per message after a second call.
        socket.ReceivedMatchmakerMatched -= OnReceivedMatchmakerMatched;
        socket.ReceivedMatchmakerMatched += OnReceivedMatchmakerMatched;
        socket.ReceivedMatchPresence -= OnReceivedMatchPresence;
        socket.ReceivedMatchPresence += OnReceivedMatchPresence;
        socket.ReceivedMatchState -= OnMatchState;
        socket.ReceivedMatchState += OnMatchState;
        socket.Closed -= SocketClosed;
        socket.Closed += SocketClosed;
    }

    /// <summary>
    /// Does nothing without an open socket, where OnConnect would log a warning for a missing one.
    /// </summary>
    void EnsureMatchSocketHandlersBound()
    {
        if (OpenSocket is not null)
            OnConnect();
    }

    /// <summary>
    /// The match id is compared when the posted work runs, not when the message arrives, so a match
    /// that was left in between is caught too.
    /// </summary>
    void OnMatchState(IMatchState message) => Host.Current.Post(() =>
    {
        // The last words of a match that was left are nothing for the next one, nor for one of this device.
        if (message.MatchId == currentMatchId)
            OnReceivedMatchState(message.OpCode, Encoding.UTF8.GetString(message.State ?? []), message.UserPresence?.UserId);
        // Stands outside the check, so it also runs after a message of another match.
        DisconnectIfSeatedInBackground();
    });

    /// <param name="senderId">The player whose message the server passes on; null for its own.</param>
    public void OnReceivedMatchState(long opCode, string rawJson, string? senderId = null) => Log.Guard(Tag, () =>
    {
        // Comes before the gates, so a message that Handle drops counts as a sign of life too.
        ArmMatchOpcodeSilenceWatchdog();
        MatchOpcodeDebugLog.LogReceive(opCode, rawJson, currentMatchId, isDisconnected, isReconnecting);
        Handle(opCode, rawJson, senderId);
        Manager?.currentPlayer?.TraceTurn(opCode);
    });

    void Handle(long opCode, string rawJson, string? senderId)
    {
        if (isDisconnected && !ShouldProcessOpcodeWhileDisconnected(opCode))
            return;
        // The order matters: TryHandleStanding runs the handler as it answers, so a message that
        // is too early for the scene must be turned away before it is asked.
        if ((!gameSceneLoaded && !ShouldProcessOpcodeBeforeGameSceneLoaded(opCode)) || TryHandleStanding(opCode, rawJson))
            return;

        var state = FlatMessage.Parse(rawJson);
        // Stands ahead of the reading of IsReconnectGameplayBlocked below, so that whatever it
        // changes there counts for this same toss.
        if (opCode == OpCodes.TossDice)
            TryResumeLivePlayIfMissedPostReconnectStartTurn(state, rawJson);
        // The handler is looked up even when play is blocked, so a known message that is dropped
        // isn't taken for an unknown one. Only a Manager without an own seat holds it back; with
        // no Manager at all the handler runs.
        if (PlayHandlerOf(opCode, state, rawJson, senderId) is { } apply)
        {
            // The snapshot that is awaited holds all that happens meanwhile.
            // So does the next start of turn, for a table that is loaded late and not seated yet.
            if (!IsReconnectGameplayBlocked && Manager is not { thisPlayer: null })
                apply(state);
        }
        else if (!TryConsumeAsOpBrokeResultIfPayloadMatches(rawJson) && opCode != OpCodes.MatchBrokeRequest)
        {
            // The request for a bankruptcy result, which this client sends itself, is left out of
            // the report.
            Log.Info(Tag, $"Unexpected OpCode received: {opCode}");
        }
    }

    /// <summary>
    /// A message has to pass this gate and the one for the scene. GameOver is on both lists, so it
    /// gets through in either state.
    /// </summary>
    static bool ShouldProcessOpcodeWhileDisconnected(long opCode) => opCode == OpCodes.GameOver;

    /// <summary>What is read before there is a table. A start of turn is only kept until then.</summary>
    static bool ShouldProcessOpcodeBeforeGameSceneLoaded(long opCode) => opCode is OpCodes.GameInitialization or OpCodes.StartTurn or OpCodes.GameOver
        or OpCodes.BackToBeingOnline or OpCodes.ReconnectAnswer or OpCodes.BackToGameConnected or OpCodes.HeartBeat
        or OpCodes.PlayerGotDisconnected or OpCodes.MatchAbortedBeforeStart or OpCodes.MatchStateSync;

    /// <summary>How the match stands, and the answers that somebody waits for. These pass during a reconnect too.</summary>
    bool TryHandleStanding(long opCode, string rawJson)
    {
        // Choosing is kept apart from calling, so that the method can answer whether the number is
        // known even if the handler isn't run.
        Action<string>? handle = opCode switch
        {
            OpCodes.GameInitialization => HandleGameInitialization,
            OpCodes.StartTurn => HandleStartTurn,
            OpCodes.GameOver => HandleGameOverOpcode,
            OpCodes.BackToBeingOnline => HandlePlayerIsBack,
            OpCodes.PlayerGotDisconnected or OpCodes.AdminGranted => Ignore,
            OpCodes.MatchAbortedBeforeStart => _ => HandleMatchAbortedBeforeStart(),
            OpCodes.SpendOperationResult => HandleSpendOperationResult,
            OpCodes.MatchBrokeResult => HandleAuthoritativeMidMatchBrokeResult,
            OpCodes.PurchaseTileResult => HandlePurchaseTileResult,
            OpCodes.MatchLogAddResult => HandleMatchLogAddResult,
            OpCodes.MatchLogEvent => HandleMatchLogEvent,
            OpCodes.MatchLogGetResult => HandleMatchLogGetResult,
            OpCodes.AutoModeEnterResult => HandleAutoModeEnterResult,
            OpCodes.AutoModeExitResult => HandleAutoModeExitResult,
            OpCodes.MinigameMatchFeedback => HandleMinigameMatchFeedback,
            OpCodes.MatchStateSync => HandleMatchStateSync2201,
            _ => null,
        };
        // An empty text gives the other handlers nothing to read, so they are skipped. The message
        // still counts as handled: an empty PurchaseTileResult returns true and goes no further.
        if (rawJson != "" || opCode is OpCodes.GameOver or OpCodes.MatchAbortedBeforeStart)
            handle?.Invoke(rawJson);
        return handle is not null;

        // A handler that does nothing, in place of null, which would send the message on to
        // PlayHandlerOf and into the report of unexpected numbers.
        static void Ignore(string rawJson) { }
    }

    /// <summary>What happens at the table. Null for a message that is not of that kind.</summary>
    Action<IReadOnlyDictionary<string, string>>? PlayHandlerOf(long opCode, IReadOnlyDictionary<string, string> message, string rawJson, string? senderId) => opCode switch
    {
        OpCodes.TossDice => state => matchStateHandler.HandleTossDice(state, rawJson),
        OpCodes.Move => matchStateHandler.HandleMove,
        OpCodes.PassGo => matchStateHandler.HandlePassGo,
        OpCodes.ResetTurnTimer => matchStateHandler.HandleResetTurnTimer,
        OpCodes.ActionResult => state => HandleActionResult(new ActionResult(state, rawJson)),

        OpCodes.BuyTile => AfterWallets(matchStateHandler.HandleBuyTile),
        OpCodes.RentTile => BeforeWallets(matchStateHandler.HandleRentTile),
        OpCodes.PayTax => BeforeWallets(matchStateHandler.HandlePayTax),
        OpCodes.PayForChance => BeforeWallets(matchStateHandler.HandlePayForChance),
        OpCodes.RecieveForChance => AfterWallets(matchStateHandler.HandleRecieveForChance),
        OpCodes.MoveForChance => matchStateHandler.HandleMoveForChance,
        OpCodes.BreakWithCard => matchStateHandler.HandleBreakWithCard,
        OpCodes.BreakWithChance => matchStateHandler.HandleBreakWithChance,
        OpCodes.BreakWithMoney => BeforeWallets(matchStateHandler.HandleBreakWithMoney),

        OpCodes.AuctionTilesSelected => matchStateHandler.HandleAuctionTilesSelected,
        OpCodes.AuctionStarted => matchStateHandler.HandleAuctionStarted,
        OpCodes.AuctionBid => matchStateHandler.HandleAuctionBid,
        OpCodes.AuctionGiveUp => matchStateHandler.HandleAuctionGiveUp,
        OpCodes.AuctionResolved => BeforeWallets(matchStateHandler.HandleAuctionResolved),

        OpCodes.TradeTile => Unless(ShouldIgnoreLegacyTradeTileRelay(message), matchStateHandler.HandleTradeTile),
        OpCodes.OfferBuyTile => Unless(UsesAuthoritativeMatchLogOpcodes, matchStateHandler.HandleOfferBuyTile),
        OpCodes.OfferSellTile => matchStateHandler.HandleOfferSellTile,
        OpCodes.CancleOffer => matchStateHandler.HandleCancleOffer,
        OpCodes.BuildHouse => state => HandleAuthoritativeDevelopmentBroadcast(opCode, state, matchStateHandler.HandleBuildHouse),
        OpCodes.BuildHotel => state => HandleAuthoritativeDevelopmentBroadcast(opCode, state, matchStateHandler.HandleBuildHotel),
        OpCodes.SellDevelopment => state => HandleAuthoritativeDevelopmentBroadcast(opCode, state, matchStateHandler.HandleSellDevelopment),
        OpCodes.PutTileInLoan => AfterWallets(matchStateHandler.HandlePutTileInLoan),
        OpCodes.PayLoan => AfterWallets(matchStateHandler.HandlePayLoan),
        OpCodes.TileDiscount => matchStateHandler.HandleTileDiscount,
        OpCodes.IranTourismTileEntered => matchStateHandler.HandleIranTourismTileEntered,

        OpCodes.SendSicker => state => matchStateHandler.HandleSendSticker(state, senderId),
        OpCodes.SendThrowingItem => state => matchStateHandler.HandleSendThrowingItem(state, senderId),
        OpCodes.SendChatMessage => state => matchStateHandler.HandleSendChatMessage(state, senderId),
        OpCodes.SetTalking => state => matchStateHandler.HandleSetTalking(state, senderId),
        _ => null,
    };

    /// <summary>A payment is shown from the money that the seat had; the server's wallets then have the last word.</summary>
    Action<IReadOnlyDictionary<string, string>> BeforeWallets(Action<IReadOnlyDictionary<string, string>> apply) => state =>
    {
        // Has to come before the payment is applied, while the seat still has its old sum.
        PlayerNamedIn(state)?.NoteWalletBeforeEconomyOp();
        apply(state);
        TryApplyAuthoritativeWalletSlice(state);
    };

    Action<IReadOnlyDictionary<string, string>> AfterWallets(Action<IReadOnlyDictionary<string, string>> apply) => state =>
    {
        // The reverse of BeforeWallets: the handler finds the server's sums already in place.
        TryApplyAuthoritativeWalletSlice(state);
        apply(state);
    };

    /// <summary>
    /// The condition is settled when the handler is picked, not when it runs. A dropped message
    /// gets an empty action because null would mark it as unknown in Handle.
    /// </summary>
    static Action<IReadOnlyDictionary<string, string>> Unless(bool isDropped, Action<IReadOnlyDictionary<string, string>> apply) => isDropped ? _ => { } : apply;

    static void HandleAuthoritativeMidMatchBrokeResult(string rawJson) => Manager?.ReceiveAuthoritativeMidMatchBrokeResult(rawJson);

    /// <summary>The answer to a bankruptcy has come under other numbers too.</summary>
    static bool TryConsumeAsOpBrokeResultIfPayloadMatches(string rawJson)
    {
        // Unwrapped first, so that the keys are sought in the answer itself and not in its
        // envelope.
        var text = GameManager.UnwrapMatchBrokeEnvelopeJson(rawJson);
        if (!LooksLikeOpBrokeResultPayload(text))
            return false;
        Manager?.ReceiveAuthoritativeMidMatchBrokeResult(text, isNumbered: false);
        // True even if there was no Manager to take it: the message was recognized and needs no
        // report.
        return true;
    }

    /// <summary>
    /// Tells by keys alone: {"rewards":[]} passes, while {"operation":"x","reward":5} doesn't,
    /// since "operation" rules out the rest.
    /// </summary>
    static bool LooksLikeOpBrokeResultPayload(string text)
    {
        return !Holds("operation") && (Holds("already_granted") || Holds("rewards") || Holds("reward"));

        // The quotes are part of what is sought, so "reward" doesn't match "rewards" and both have
        // to be asked for.
        bool Holds(string key) => text.Mentions($"\"{key}\"");
    }
}
