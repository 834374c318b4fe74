/*
 * Draws one donation request as a chat message and keeps it in step with the updates that arrive
 * for it. ApplyUpdateFromDto is the way in: it drops stale versions, stores the rest in request
 * and calls RefreshVisuals, which sets the texts, pictures and buttons from that state. The Offer
 * property decides which parts are seen: the donate area, the collect button or the closing mark.
 * When the viewer could donate but seems to own no ticket, the inventory is fetched once and the
 * message is drawn again.
 */
namespace Brelta.Client;

/// <summary>A request for a ticket in the clan's chat: others donate on it, its requester collects or cancels.</summary>
public sealed partial class ChatMessageDonation : ChatMessage
{
    public readonly Button donateButton = new("donation.donate_button", Tone.Green, size: ButtonSize.Small) { Width = 230 };
    public readonly Button collectButton = new("donation.collect_button", Tone.Gold, size: ButtonSize.Small) { Width = 230 };

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly Image icon = new() { Width = 120, Height = 120 }, detail_icon = new() { Width = 44, Height = 44 };
    readonly TextPrefab titleText = new(fontSize: 34) { Weight = Weight.Bold, Wrap = true };
    readonly TextPrefab progressText = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.Price };
    readonly ProgressBar progressSlider = new() { Grow = 1 };
    readonly Counter detailText_Ticket = new() { FontSize = Look.Small, Weight = Weight.Bold }, detailText_XP = new() { FontSize = Look.Small, Weight = Weight.Bold };
    readonly TextPrefab detailText_Gem_UnderDonateButton = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.DarkBlue };
    readonly TextPrefab doneText = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.DarkGreen };
    readonly Image doneMark = new() { Width = 44, Height = 44 };
    readonly Row donationDetail, detailText_Gem_UnderDonateButton_Holder, donateCompletedObject;
    DonationRequestDto? request;
    /// <summary>
    /// The first lets the forced inventory fetch start once per message. The second remembers
    /// whether the last drawing priced a donation in gems, so that RefreshVisuals can notice the
    /// change from tickets to gems.
    /// </summary>
    bool ticketSyncAttempted, costsGems;

    public ChatMessageDonation() : base(isOwn: false)
    {
        Center();
        contentHolder.Paper = new Brush(Color.White, Look.DeepCream);
        contentHolder.Width = 860;
        contentHolder.Gap = 12;
        contentHolder.Padding = new Edges(32, 24, 32, 12);
        // The request is shown by the rows inserted below, so the plain chat text stays hidden.
        chatText.Active = false;
        donateButton.PressedAsync = OnDonateClicked;
        collectButton.PressedAsync = OnCollectClicked;
        detailText_Gem_UnderDonateButton_Holder = new Row { Gap = 8, Children = [new Image("gem") { Width = 34, Height = 34 }, detailText_Gem_UnderDonateButton] };
        donateCompletedObject = new Row { Gap = 14, Along = Align.Center, Children = [doneMark, doneText] };
        donationDetail = new Row
        {
            Gap = 36,
            Across = Align.Start,
            Children =
            [
                Detail("donation.your_inventory", detail_icon, detailText_Ticket),
                Detail("donation.reward_from_this", new Image(DonationDropRewardHolder.XpPicture) { Width = 44, Height = 44 }, detailText_XP),
                new Spacer(),
                new Column { Across = Align.Center, Gap = 6, Children = [donateButton, detailText_Gem_UnderDonateButton_Holder] },
            ],
        };
        var words = new Column { Grow = 1, Gap = 6, Children = [titleText, new Row { Gap = 18, Children = [progressSlider, progressText] }] };
        // The indexes set the order from the top: title and progress, then the donation details,
        // then the closing mark. RefreshVisuals switches the last two by the offer.
        contentHolder.Insert(0, new Row { Gap = 24, Children = [icon, words, collectButton] });
        contentHolder.Insert(1, donationDetail);
        contentHolder.Insert(2, donateCompletedObject);
    }

    public string? RequestId => request?.requestId;

    public bool IsOpenRequest => request is { IsOpen: true };

    public long CreatedAtUnix => request?.createdAt ?? 0;

    /// <summary>
    /// Worked out anew at each read from the request and the current player, so it can change
    /// without an update. Before a request has come it is Nothing.
    /// </summary>
    public DonationOffer Offer => request?.OfferTo(allData.thisPlayer?.UserId) ?? DonationOffer.Nothing;

    /// <summary>
    /// The arguments are not used: the message is drawn again from the stored Record, and nothing
    /// happens while there is none.
    /// </summary>
    public override void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        if (Record is { } message)
            ApplyUpdateFromDto(message);
    }

    public override void ApplyUpdateFromDto(ChatMessageDto updated)
    {
        // The answer to an action can come after the channel has told what happened next.
        if (updated.donation?.version < request?.version)
            return;
        Record = updated;
        // An update without donation data keeps the request already known. If there is none
        // either, a bare one with only the id stands in, so RequestId works and RefreshVisuals has
        // something to draw.
        request = updated.donation ?? request ?? new() { requestId = updated.donationRequestId };
        RefreshVisuals();
        // Runs after the drawing, so the message already shows what is known while the inventory
        // is fetched.
        if (!ticketSyncAttempted && Offer == DonationOffer.Donate && ResolveViewerOwnedCount(request) < 1)
            Run(SyncTicketsThenRefreshVisualsAsync);
    }

    public void RefreshVisuals()
    {
        if (request is null)
            return;
        var offer = Offer;
        var typeName = DonationAssetTypeUtil.DisplayName(request.assetType);
        // The total is at least 1, which keeps the division for the bar valid, and the filled
        // count is held within it. With 7 of 5 slots filled it shows 5/5 and a full bar; with 0 of
        // 0 it shows 0/1 and an empty one.
        var total = Math.Max(1, request.slotsTotal);
        var filled = Math.Clamp(request.slotsFilled, 0, total);
        icon.Picture = detail_icon.Picture = DonationAssetTypeUtil.SpriteOf(request.assetType);
        titleText.SetText(request.IsBy(allData.thisPlayer?.UserId)
            ? LocalizationManager.GetFormatted("donation.title_own", typeName)
            : LocalizationManager.GetFormatted("donation.title_other", [RichText.Name(DonationAssetTypeUtil.ResolveRequesterName(request.requesterName)), typeName]));
        progressText.SetText($"{filled}/{total}");
        progressSlider.Value = (float)filled / total;

        donationDetail.Active = offer == DonationOffer.Donate;
        var owned = ResolveViewerOwnedCount(request);
        // Reached only when the price turns from a ticket to gems, which includes a first drawing
        // with no ticket. It has to stand before costsGems is overwritten, or the change could not
        // be seen.
        if (!costsGems && owned < 1)
            PressGuard.Distrust(donateButton);
        costsGems = owned < 1;
        detailText_Ticket.Value = owned;
        detailText_XP.Value = request.xpReward;
        // The price line needs a viewer without tickets and a request that either allows gems or
        // names a cost. GemCostOf fills in the amount when only the first holds.
        detailText_Gem_UnderDonateButton_Holder.Active = costsGems && (request.payWithGemAvailable || request.gemCost > 0);
        detailText_Gem_UnderDonateButton.SetText(LocalizationManager.GetFormatted("donation.pay_with_gems", GemCostOf(request)));
        // One button serves both collecting and cancelling. Gold marks the first and grey the
        // second.
        collectButton.Active = offer is DonationOffer.Collect or DonationOffer.Cancel;
        collectButton.Recolor(offer == DonationOffer.Collect ? Tone.Gold : Tone.Grey);
        donateCompletedObject.Active = offer is DonationOffer.Waiting or DonationOffer.Completed;
        doneText.SetText(offer == DonationOffer.Completed ? DonationAssetTypeUtil.CompletedLabel : DonationAssetTypeUtil.WaitingToReceiveLabel);
        doneMark.Picture = Host.Content.Picture(offer == DonationOffer.Completed ? "check" : "hourglass");
    }

    /// <summary>Makes sure that the player really has no ticket, before they are offered to pay gems.</summary>
    async Task SyncTicketsThenRefreshVisualsAsync()
    {
        // Set before the wait, so that an update arriving meanwhile doesn't start a second fetch.
        // It isn't set back, so this message doesn't repeat the fetch whatever its outcome.
        ticketSyncAttempted = true;
        await Await(allData.GetTicketInventory(forceRefresh: true));
        RefreshVisuals();
    }

    /// <summary>
    /// Once the player is known, the local inventory counts, which the forced fetch is meant to
    /// renew. Until then the count sent with the request is used, with negatives shown as 0.
    /// </summary>
    int ResolveViewerOwnedCount(DonationRequestDto asked) => allData.thisPlayer is null ? Math.Max(0, asked.viewerOwnedCount) : allData.LocalDonationInventory.GetOwned(asked.assetType);

    /// <summary>
    /// A cost of zero or less counts as not given, and the default of the asset type takes its
    /// place.
    /// </summary>
    static int GemCostOf(DonationRequestDto asked) => asked.gemCost > 0 ? asked.gemCost : DonationAssetTypeUtil.DefaultGemCost(asked.assetType);

    static Column Detail(string key, Image picture, Counter amount) =>
        new() { Across = Align.Start, Children = [new TextPrefab(key, Look.Small) { Color = Look.SoftInk }, new Row { Gap = 10, Children = [picture, amount] }] };
}
