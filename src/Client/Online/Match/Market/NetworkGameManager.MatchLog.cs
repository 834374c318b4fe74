using System.Text.Json.Nodes;

namespace Brelta.Client;

// The server keeps the lines of the log on which all devices must agree: what is for sale, and what is in loan.
public sealed partial class NetworkGameManager
{
    const string MatchLogTag = "MatchLog";
    const int MatchLogTimeoutMs = 8000;

    readonly PendingRequests<MatchLogGetResultDto> pendingMatchLogGetRequests = new();

    /// <summary>The server keeps the log of the match and registers what it says.</summary>
    public bool UsesAuthoritativeMatchLogOpcodes => HasMatch && gameState.gameMode.IsOnline;

    [Spare]
    public bool BankOffersReadyFromServer { get; private set; }

    /// <summary>Hands a line to the server's log. Of what happens on this device, it needs to be told only what is for sale.</summary>
    public void SendLog(logType type, int value, Player sender, string? city, Tile? tile)
    {
        if (type != logType.OfferSell || tile is null || !UsesAuthoritativeMatchLogOpcodes)
            return;
        var logId = MatchDataJson.NewRequestId();
        SendMatchLogAdd(MarketplaceOfferHash.BuildOfferSellMessage(value, GlobalSeatFromLocalSeat(sender.id), city ?? tile.GetName(), tile.GetId(), logId), logId);
    }

    public void SendMatchLogAdd(string? message, string? logId) => Host.Run(() => SendMatchLogAddAsync(message, logId));

    /// <summary>Adds a line to the server's log; nothing in a match without one.</summary>
    public Task SendMatchLogAddAsync(string? message, string? logId)
    {
        if (!UsesAuthoritativeMatchLogOpcodes || string.IsNullOrWhiteSpace(message))
            return Task.CompletedTask;
        var request = new JsonObject { ["message"] = message, ["requestId"] = MatchDataJson.NewRequestId() };
        if (!string.IsNullOrWhiteSpace(logId))
            request["logId"] = logId;
        return SendMatchState(OpCodes.MatchLogAdd, Wire.Write(request));
    }

    /// <summary>An offer that the server refuses is taken off the table again.</summary>
    void HandleMatchLogAddResult(string rawJson)
    {
        if (MatchRecords.TryRead(rawJson, Wire.Parse, MatchLogTag, "failed to parse OP_MATCH_LOG_ADD_RESULT") is not { } root)
            return;
        var state = FlatMessage.From(root);
        if (state.Flag("success"))
            return;
        Log.Warning(MatchLogTag, $"add failed: {state.Text("error")} — {state.Text("message")}");
        var refusal = ServerRefusal.From(state);
        var tileId = MatchLogEntryWire.ParseMatchLogEntry(root["message"])?.tileId ?? MatchLogEntryWire.TileOfOffer(refusal.message);
        if (tileId >= 0)
            RollbackFailedMarketplaceListing(tileId, refusal);
    }

    void RollbackFailedMarketplaceListing(int tileId, ServerRefusal refusal)
    {
        ApplyMarketplaceOfferRemoved(tileId);
        // The offer itself, echoed, is nothing to read.
        if (MatchLogEntryWire.TileOfOffer(refusal.message) >= 0)
            refusal.message = null;
        TellPerson(MatchServerErrorText.ForUi(refusal, LocalizationManager.Get("game.server_rejected_property_sale")));
    }

    static void TellPerson(string? text)
    {
        if (LocalSeat is { isPlayablePlayer: true })
            MatchServerErrorText.Type(text);
    }

    void HandleMatchLogEvent(string rawJson)
    {
        switch (MatchRecords.TryRead(rawJson, MatchLogEventDto.Parse, MatchLogTag, "failed to parse OP_MATCH_LOG_EVENT"))
        {
            case { IsRemoval: true } change:
                ApplyMarketplaceOfferRemoved(change.removedTileId);
                if (change.messages.Count > 0)
                    ReconcileMarketplaceFromSnapshot(change.messages);
                break;
            case { IsAddition: true } change:
                ApplyAddedLines(change);
                break;
            case { eventKind: not "" and var kind }:
                Log.Warning(MatchLogTag, $"OP_MATCH_LOG_EVENT unhandled eventKind=\"{kind}\"");
                break;
        }
    }

    void ApplyAddedLines(MatchLogEventDto change)
    {
        if (change.messages.Count > 0)
            ApplyMatchLogSnapshot(change.messages, isBulk: false);
        else if (change.entries.Count > 0)
            change.entries.ForEach(entry => ApplyMatchLogEntryWire(entry, isBulk: false));
        else if (change.entry is { } entry)
            ApplyMatchLogEntryWire(entry, isBulk: false);

        foreach (var tileId in Manager is { ShouldShowBankTileOwnershipVisuals: true } ? change.addedTileIds : [])
        {
            if (!ShouldDeferBrokeReleasedTileVisual(tileId))
                Board?.EnsureBankForSaleVisual(tileId, animateVisual: true);
        }

        if (change.bankOffersReady)
            OnBankOffersReadyFromMatchLog();
    }

    /// <summary>Fetches every open offer. The first such request also tells the server that this table is laid.</summary>
    public async Task RequestMatchLogSyncAsync(int timeoutMs = MatchLogTimeoutMs)
    {
        if (!UsesAuthoritativeMatchLogOpcodes)
            return;
        var requestId = MatchDataJson.NewRequestId();
        var request = Wire.Write(new JsonObject { ["requestId"] = requestId });
        try
        {
            await pendingMatchLogGetRequests.Ask(requestId, () => SendMatchState(OpCodes.MatchLogGet, request), timeoutMs);
        }
        catch (OperationCanceledException)
        {
            // The match was left, and its offers with it.
        }
    }

    /// <summary>Fetches the log, and tells the caller when to show that and when to stop.</summary>
    [Spare]
    public async Task GetUpdatedLogs(Action? onStart, Action? onComplete)
    {
        onStart?.Invoke();
        await RequestMatchLogSyncAsync();
        onComplete?.Invoke();
    }

    /// <summary>Takes over old lines of the log, the newest first.</summary>
    [Spare]
    public void GetLogs(IEnumerable<string> messages) =>
        ApplyMatchLogSnapshot([.. messages.Select(message => new MatchLogEntryWire(message, "", MatchLogEntryWire.TileOfOffer(message)))], isBulk: true);

    /// <summary>Applied as it arrives, so that a later change of the log can't overtake it.</summary>
    void HandleMatchLogGetResult(string rawJson)
    {
        if (MatchLogGetResultDto.TryParse(rawJson) is not { } log)
        {
            pendingMatchLogGetRequests.EndTheOnlyWait();
            return;
        }

        if (log.success)
        {
            ApplyMatchLogSnapshot(log.messages ?? [], isBulk: true);
            log.entries?.ForEach(entry => ApplyMatchLogEntryWire(entry, isBulk: true));
            Board?.ForceRefreshAllLoanStickers();
            if (log.bankOffersReady)
                OnBankOffersReadyFromMatchLog();
        }

        pendingMatchLogGetRequests.TryAnswer(log.requestId, log);
    }

    void OnBankOffersReadyFromMatchLog()
    {
        BankOffersReadyFromServer = true;
        ReconcileSaleVisuals();
    }

    static void ReconcileSaleVisuals()
    {
        Board?.ReconcilePlayerListingForSaleVisuals();
        Board?.ReconcileBankForSaleVisuals();
    }

    void ForgetMarket()
    {
        pendingMatchLogGetRequests.CancelAll();
        BankOffersReadyFromServer = false;
        ForgetSyncedOffers();
        ForgetPurchases();
    }
}
