/*
 * Carries out the presses on a donation bubble: giving, collecting and cancelling. Each handler
 * sends its call through Act, which finds the clan, lets one call run at a time and shows the
 * server's refusal. After a success the action is logged, the open chat gets the new state,
 * through HandOver or as a deleted message, and the hub is fetched again. If the chat has been
 * closed meanwhile, the handlers stop after logging.
 */
namespace Brelta.Client;

// The channel tells of a change before the answer comes, and may have hidden the button or taken the bubble away by then.
// So what is needed afterwards is noted first, and the calls are plainly awaited.
public sealed partial class ChatMessageDonation
{
    bool busy;

    async Task OnDonateClicked()
    {
        if (request is not { } asked)
            return;
        // The record may know already that the ticket is gone, while the button still offers to give it.
        var withGems = costsGems && ResolveViewerOwnedCount(asked) < 1;
        // Taken before the call, because the top bar is later moved from this state to the
        // player's new one.
        var before = AllData.SnapshotPlayerProgress(allData.thisPlayer);
        var from = donateButton.ScreenRect.Center;
        var payWith = withGems ? "gem" : "ticket";
        if (await Act(clanId => allData.DonateToRequest(clanId, asked.requestId, payWith), "donation.donate_failed") is not { } result)
            return;
        AnalyticsManager.Instance?.LogClanDonationDonate(asked.assetType, payWith, GemCostOf(asked));
        if (HandOver(result) is not { } chat)
            return;
        chat.SyncDonationTopBarProgress(before, allData.thisPlayer, result, playGemSpend: withGems, from);
        await chat.RefreshDonationHubQuietAsync();
    }

    async Task OnCollectClicked()
    {
        // The same button serves both ends: when there is nothing to collect, the press asks
        // whether to cancel the request.
        if (request is not { HasCollectableForRequester: true } asked)
        {
            await AskToCancel();
            return;
        }

        // Without a told amount the filled slots count, and at least 1: amount 0 with 2 slots
        // filled gives 2, with none filled 1.
        var gain = asked.collectableAmount > 0 ? asked.collectableAmount : Math.Max(1, asked.slotsFilled);
        var ticketsBefore = ResolveViewerOwnedCount(asked);
        var before = AllData.SnapshotPlayerProgress(allData.thisPlayer);
        var from = collectButton.ScreenRect.Center;
        if (await Act(clanId => allData.CollectDonation(clanId, asked.requestId), "donation.collect_failed") is not { } result)
            return;
        AnalyticsManager.Instance?.LogClanDonationCollect(asked.assetType, gain);
        // Both copies are marked as collected, because HandOver prefers the chat message to the
        // request; an unmarked one could offer the ticket again. If the answer has no request, the
        // bubble's own is marked.
        foreach (var told in new[] { result.request ??= asked, result.chatMessage?.donation }.OfType<DonationRequestDto>())
        {
            told.status = "Collected";
            told.viewerCanCollect = false;
            told.collectableAmount = 0;
        }
        if (HandOver(result) is not { } chat)
            return;
        chat.SyncDonationTopBarProgress(before, allData.thisPlayer, result, playGemSpend: false, flyFrom: null);
        // The new count is taken from the record if it has already risen. Otherwise the gain is
        // added: 3 before and a gain of 2 show 5.
        chat.PlayDonationTicketDrop(asked.assetType, ticketsBefore, ResolveViewerOwnedCount(asked) > ticketsBefore ? ResolveViewerOwnedCount(asked) : ticketsBefore + gain, from);
        await chat.RefreshDonationHubQuietAsync();
    }

    async Task AskToCancel()
    {
        // Nothing is sent yet; OnCancelClicked runs only once the player confirms.
        if (busy || allData.TryBlockDonationIfInactive() || ClientCoordinator.Instance is not { } coordinator)
            return;
        var question = await coordinator.OpenPopup<ConfirmationPopup>();
        question?.Initialize(LocalizationManager.Get("donation.cancel_confirm"), () => Run(OnCancelClicked));
        question?.Warn("donation.take_back", "donation.keep");
    }

    async Task OnCancelClicked()
    {
        // The request is checked again, since it may have been filled or collected while the
        // question stood open.
        if (request is not { IsOpen: true } asked || await Act(clanId => allData.CancelDonationRequest(clanId, asked.requestId), "donation.cancel_failed") is null)
            return;
        AnalyticsManager.Instance?.LogClanDonationCancel(asked.assetType);
        if (ClientCoordinator.Shown<ChatGroupPopup>() is not { } chat)
            return;
        // No request is left to show, so the chat gets a message marked as deleted under this
        // bubble's id.
        chat.ApplyDonationChatMessage(new() { id = MessageId, donationRequestId = asked.requestId, deletedMessage = true });
        await chat.RefreshDonationHubQuietAsync();
    }

    /// <summary>Null unless it was done. The player has been told why not.</summary>
    async Task<DonationActionResultDto?> Act(Func<string, Task<DonationActionResultDto>> call, string failureKey)
    {
        // The first id that isn't empty wins: the request's own clan, then the record's group,
        // then the open chat's clan.
        var clanId = new[] { request?.clanId, Record?.GroupId, ClientCoordinator.Shown<ChatGroupPopup>()?.GetClanId }
            .FirstOrDefault(id => !string.IsNullOrEmpty(id));
        if (busy || allData.TryBlockDonationIfInactive() || clanId is null)
            return null;
        // Held only during the call, so it is free again while the handler goes on to update the
        // chat.
        busy = true;
        var result = await call(clanId);
        busy = false;
        if (!result.success)
            ChatDonationPopup.ShowActionError(result, failureKey);
        return result.success ? result : null;
    }

    /// <summary>Has the chat show the request as the answer tells it. Gives that chat, if it is still open.</summary>
    ChatGroupPopup? HandOver(DonationActionResultDto result)
    {
        var chat = ClientCoordinator.Shown<ChatGroupPopup>();
        // The server's own chat message is preferred. Without one, a message is built under this
        // bubble's ids, with the answer's request or else the one already held.
        chat?.ApplyDonationChatMessage(result.chatMessage ?? new() { id = MessageId, donationRequestId = RequestId, donation = result.request ?? request });
        chat?.RefreshAllDonationOwnedCounts();
        return chat;
    }
}
