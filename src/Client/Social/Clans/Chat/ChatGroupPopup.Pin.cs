/*
 * Keeps the donation requests that wait for the player and names one of them in the bar, where a
 * press scrolls to its bubble. The hub's answer rebuilds the list, and single chat messages amend
 * it. Both end in UpdateDonationPinVisibility, as does scrolling: there DonationPins sorts the
 * list and picks the next request, and the label and pager follow. A press goes through JumpTo,
 * which loads older pages until the bubble exists.
 */
namespace Brelta.Client;

// The bar under the header, which names a request that still needs the player and leads to it.
public sealed partial class ChatGroupPopup
{
    const int MaxPinPasses = 40;
    const double PinPassSeconds = 0.05;

    public readonly Card donationPinButton = new() { Body = Look.Teal, Radius = Look.RowRadius, Padding = new Edges(24, 12) };
    public readonly TextPrefab donationPinLabel = new(fontSize: Look.Small) { Color = Color.White, Weight = Weight.Bold, Grow = 1, MaxLines = 1, MinFontSize = Look.Tiny };
    public readonly DonationPinPager donationPinPager = new();

    readonly Stack donationPinRoot = new() { Padding = new Edges(28, 0, 28, 20), Active = false };
    readonly DonationPins pins;

    void AddPinBar()
    {
        var arrow = new Image("icon-chevron-up") { Width = 52, Height = 52, Tint = Color.White };
        donationPinButton.Add(new Row { Height = 68, Gap = 18, Children = [donationPinPager, new Image("heart-gift") { Width = 56, Height = 56 }, donationPinLabel, arrow] });
        donationPinButton.PressedAsync = PinToActiveDonationAsync;
        headerBar.Add(donationPinRoot).Add(donationPinButton);
    }

    protected override void OnChatScrollChanged() => UpdateDonationPinVisibility();

    public void RefreshDonationPinFromHub(DonationHubDto hub)
    {
        // Without an answer those that are pinned stay.
        if (hub.success)
            pins.Clear();
        var actionable = hub.activeRequests.FindAll(request => request.IsPinnedActionableForViewer);
        actionable.ForEach(request => pins.UpsertOpenPinTarget(TargetOf(request, request.requestId, request.channelMessageId)));
        // Bubbles stand in when the hub failed and nothing was pinned before, or when none of its
        // actionable requests had an id. A successful hub without actionable requests leaves the
        // list empty, and the bar goes.
        if (pins.Count == 0 && (!hub.success || actionable.Count > 0))
        {
            foreach (var bubble in DonationBubbles.Where(bubble => bubble.IsOpenRequest))
                pins.UpsertOpenPinTarget(new(bubble.RequestId, bubble.MessageId, DonationAssetTypeUtil.DefaultRequestLabel, bubble.CreatedAtUnix));
        }

        UpdateDonationPinVisibility();
        Log.Info(DonationReplies.PinLogTag, $"After hub resolve pins={pins.Count} pinReq={pins.PinnedDonation?.requestId} pinMsg={pins.PinnedDonation?.messageId}");
    }

    void RefreshDonationPinFromMessage(ChatMessageDto message)
    {
        // Either id is enough to match a pin, so a request can still be updated or removed when
        // one of them is missing.
        var requestId = message.donationRequestId ?? message.donation?.requestId;
        var messageId = message.id ?? message.donation?.channelMessageId;
        // The channel's copy is the same for all, so it doesn't say that the player has something to collect.
        if (!message.deletedMessage && message.donation is { } request && (request.IsPinnedActionableForViewer || request.OfferTo(thisPlayer?.UserId) == DonationOffer.Collect))
            pins.UpsertOpenPinTarget(TargetOf(request, requestId, messageId));
        else
            pins.RemoveOpenPinTarget(requestId, messageId);
        UpdateDonationPinVisibility();
    }

    /// <summary>
    /// A missing creation time becomes 0, which sorts the request last among those whose bubbles
    /// are not loaded.
    /// </summary>
    OpenDonationPinTarget TargetOf(DonationRequestDto request, string? requestId, string? messageId) =>
        new(requestId, messageId, DonationAssetTypeUtil.FormatPinSummary(request, thisPlayer?.UserId), request.createdAt ?? 0);

    ChatMessage? BubbleOf(OpenDonationPinTarget target) => FindChatMessageById(target.messageId) ?? FindDonationMessageByRequestId(target.requestId);

    void UpdateDonationPinVisibility()
    {
        // This compares Active with (pins.Count > 0), so the layout is rebuilt only when the bar
        // comes or goes, not at each scroll.
        if (donationPinRoot.Active != pins.Count > 0)
            RebuildLayoutPreserveScroll(() => donationPinRoot.Active = pins.Count > 0);
        // Sets PinnedDonation and OpenPinCursor, which the lines below read. With three pins and
        // the second in view, the cursor becomes (1 + 1) % 3 = 2; with the third in view it wraps
        // to 0.
        pins.ApplyCurrentOpenPinTarget(scrollRect.ScreenRect);
        donationPinLabel.SetText(pins.PinnedDonation?.summary);
        if (donationPinPager.ItemCount == pins.Count)
            donationPinPager.SetActiveIndex(pins.OpenPinCursor, animate: true);
        else
            donationPinPager.Rebuild(pins.Count, pins.OpenPinCursor);
    }

    async Task PinToActiveDonationAsync()
    {
        if (pins.PinnedDonation is null)
            RefreshDonationPinFromHub(await Await(allData.GetDonationHub(GetClanId)));
        if (pins.PinnedDonation is { } target)
            await JumpTo(target);
        else
            Toast.Plain("donation.no_active_pin");
    }

    /// <summary>Shows a request's bubble as soon as the chat has loaded. To one that lies further back, the bar leads.</summary>
    public void ScrollToDonationMessage(string? messageId, string? requestId) => Run(async () =>
    {
        await Until(() => isHistoryShown);
        ScrollTo(messageId, requestId);
    });

    /// <summary>False when neither the message nor the request has a bubble.</summary>
    bool ScrollTo(string? messageId, string? requestId) =>
        ScrollToMessageId(messageId, alignToTopIfAbove: true) || ScrollToDonationRequest(requestId, alignToTopIfAbove: true);

    async Task JumpTo(OpenDonationPinTarget target)
    {
        // Each pass loads a page or waits 0.05 seconds for a load already under way, so 40 passes
        // add at most about 2 seconds of waiting. When LoadMoreMessages returns false, the jump
        // ends without a toast.
        for (var pass = 0; pass < MaxPinPasses && BubbleOf(target) is null && HasMorePages; pass++)
        {
            if (isLoadingMore)
                await Seconds(PinPassSeconds);
            else if (!await LoadMoreMessages())
                return;
        }

        // Arrival is noted before the update, so that the bar moves on to the next request even if
        // this bubble has stopped near the lower edge.
        if (ScrollTo(target.messageId, target.requestId))
            pins.ArriveAt(target);
        else
            Toast.Plain("donation.message_not_found");
        UpdateDonationPinVisibility();
    }
}
