/*
 * Sends paid requests to the server and pairs each answer with its request by id.
 * SendSpendOperationAsync waits in pendingSpendOperationRequests, while HandleSpendOperationResult
 * books the purse, wakes the waiter or stands in for one that has gone, and then applies a redrawn
 * card or new dice if the server runs the turns. Losing the line ends the waits without an answer,
 * whereas forgetting the match cancels them.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// Extras that are paid from the account during a match: the server charges and grants them in one step.
public sealed partial class NetworkGameManager
{
    static readonly string[] rerollIndexKeys = ["in_match_reroll_index", "reroll_index", "rerollIndex"];

    readonly PendingRequests<SpendOperationMatchResult> pendingSpendOperationRequests = new();
    /// <summary>
    /// Set by failed reroll answers as well as successful ones. The next reroll overwrites it, and
    /// reading it or forgetting the match empties it.
    /// </summary>
    string? lastGemReroll2101RawJson;

    /// <summary>Pays for an extra. It never fails: without an answer, the result says why there is none.</summary>
    public async Task<SpendOperationMatchResult> SendSpendOperationAsync(
        string operation, int throwingItemId = 0, int quantity = 0, int timeoutMs = 8000, int rerollIndex = -1)
    {
        if (string.IsNullOrWhiteSpace(operation))
            return new() { error = "INVALID_OPERATION" };
        // Checked before a waiter is registered, so a closed socket fails at once instead of after
        // the timeout.
        if (!HasMatch || OpenSocket is null)
        {
            NotifyLocalSendWhileDisconnected(OpCodes.SpendOperationRequest);
            return new() { error = MatchServerErrorText.MatchNotConnectedKey, operation = operation };
        }

        var requestId = MatchDataJson.NewRequestId();
        var request = new JsonObject { ["operation"] = operation, ["requestId"] = requestId };
        if (throwingItemId > 0)
            request["throwingItemId"] = throwingItemId;
        if (quantity > 0)
            request["quantity"] = quantity;
        // Zero is a real index and is sent: 0 writes all three keys with 0, while the default -1
        // writes none.
        foreach (var key in rerollIndex >= 0 ? rerollIndexKeys : [])
            request[key] = rerollIndex;

        try
        {
            // Ask registers the id before it sends, so even an answer that arrives during the send
            // finds its waiter. The timeout starts only when the send has finished.
            if (await pendingSpendOperationRequests.Ask(requestId, () => SendMatchState(OpCodes.SpendOperationRequest, Wire.Write(request)), timeoutMs) is { } answer)
                return answer;
            // It may have been paid for all the same.
            Data.DoubtPlayer();
            // Null comes either from the timeout or from StopAwaitingSpendAnswers, and
            // isDisconnected tells which error to give.
            return Failure(isDisconnected ? MatchServerErrorText.MatchNotConnectedKey : MatchServerErrorText.TimeoutKey);
        }
        catch (OperationCanceledException)
        {
            // Reached when ForgetSpending cancels the waiters. The match is gone, so the player
            // data isn't put in doubt here.
            return Failure("CANCELLED");
        }
        catch (Exception error)
        {
            Log.Warning(Tag, $"Spend operation '{operation}' send failed: {error.Message}");
            return Failure("SEND_FAILED");
        }

        SpendOperationMatchResult Failure(string code) => new() { error = code, operation = operation, requestId = requestId };
    }

    /// <summary>What was paid for counts, also when nobody waits for it any more.</summary>
    void HandleSpendOperationResult(string rawJson)
    {
        if (MatchRecords.TryRead(rawJson, text => SpendOperationMatchResult.Parse(text, Data.thisPlayer), "SpendOperation", $"Failed to parse opcode {OpCodes.SpendOperationResult} payload") is not { } result)
            return;
        if (string.IsNullOrEmpty(result.requestId))
        {
            Log.Warning("SpendOperation", "Missing requestId in spend operation result.");
            return;
        }

        // Stored before the waiter is answered, because whoever wakes up may want to read it
        // through ConsumeLastGemReroll2101RawJson.
        if (PlayerSpendOperation.IsInMatchRerollOperation(result.operation))
            lastGemReroll2101RawJson = rawJson;
        // The purse comes before the answer too, so a woken waiter doesn't go on with the old
        // balance.
        if (result.success)
            Data.TakePurse(result.updated_metadata);
        else
            Data.DoubtPlayer();
        // False once the wait has ended, since Ask removes its id on every way out.
        if (!pendingSpendOperationRequests.TryAnswer(result.requestId, result))
            TakeLateAnswer(result);
        if (!result.success || !ServerOrchestratesTurns)
            return;
        TryApplyChanceRedrawFromSpendResult(rawJson, result);
        TryApplyInMatchRerollFromSpendResult(rawJson, result);
    }

    /// <summary>Does what whoever asked would have done, had they still waited.</summary>
    static void TakeLateAnswer(SpendOperationMatchResult result)
    {
        // Just two outcomes need catching up: a gem reroll that succeeded and a chance redraw that
        // failed.
        if (result.success && result.operation.IsNamed(PlayerSpendOperation.InMatchRerollGem))
            LocalSeat?.RaiseRerollPrice();
        else if (!result.success && IsChanceRedrawOperation(result.operation))
            LocalSeat?.GiveUpRedraw(result);
    }

    static void TryApplyChanceRedrawFromSpendResult(string rawJson, SpendOperationMatchResult result)
    {
        if (IsChanceRedrawOperation(result.operation)
            && AuthoritativeChancePreview.TryParseFromToken(Wire.TryParse(rawJson)?.First("chancePreview", "chance_preview")) is { } card)
            LocalSeat?.ApplyChanceRedrawPreviewFromServer(card);
    }

    void TryApplyInMatchRerollFromSpendResult(string rawJson, SpendOperationMatchResult result)
    {
        var isReroll = result.isReroll || PlayerSpendOperation.IsInMatchRerollOperation(result.operation);
        // The operation's name alone isn't enough to move dice: either the toss or the result must
        // also be marked as a reroll. With both marks false, a reroll operation changes nothing
        // here.
        if (isReroll && result.ToAuthoritativeToss(rawJson) is { ShouldApplyAsTossDice: true } toss && (toss.IsReroll || result.isReroll))
            ApplyAuthoritativeTossToLocalSeat(toss);
    }

    static bool IsChanceRedrawOperation(string? operation) => operation.IsNamed("chance_redraw_gem") || operation.IsNamed("chance_redraw_ticket");

    /// <summary>The whole answer to the last reroll, once.</summary>
    public string? ConsumeLastGemReroll2101RawJson()
    {
        var answer = lastGemReroll2101RawJson;
        lastGemReroll2101RawJson = null;
        return answer;
    }

    /// <summary>With the line, the answers are lost too.</summary>
    void StopAwaitingSpendAnswers()
    {
        // Each waiter gets null, so its request returns a failure and puts the player data in
        // doubt, as the server may have charged already.
        pendingSpendOperationRequests.EndAll();
        LocalSeat?.GiveUpRedraw();
    }

    /// <summary>
    /// Cancelling makes open requests return "CANCELLED", and dropping the raw answer keeps the
    /// next match from reading an old reroll.
    /// </summary>
    void ForgetSpending()
    {
        pendingSpendOperationRequests.CancelAll();
        lastGemReroll2101RawJson = null;
    }
}
