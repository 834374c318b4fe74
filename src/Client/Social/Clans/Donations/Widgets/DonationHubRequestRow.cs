/*
 * Shows a donation request in a reusable list row. Bind does all the work: it fills the texts,
 * lets the offer choose between the donate button, the collect button and the check mark, and ties
 * the buttons to the callbacks it was given. Binding null hides the row and clears RequestId.
 */
namespace Brelta.Client;

/// <summary>One request as a line of a list, with what the viewer can do about it.</summary>
[Spare]
public sealed class DonationHubRequestRow : Card
{
    readonly Image icon = new() { Width = 110, Height = 110 };
    readonly TextPrefab requesterNameText = new() { Weight = Weight.Bold, MaxLines = 1 };
    readonly TextPrefab typeText = new(fontSize: Look.Small);
    readonly TextPrefab progressText = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.Price };
    readonly TextPrefab ownedOrXpText = new(fontSize: Look.Small) { Color = Look.SoftInk };
    readonly Button donateButton = new("donation.donate_button", Tone.Green, size: ButtonSize.Small) { Width = 200 };
    readonly Button collectButton = new("donation.collect_button", Tone.Gold, size: ButtonSize.Small) { Width = 200 };
    readonly Image donateCompletedObject = new("check-mark") { Width = 72, Height = 72 };

    public DonationHubRequestRow()
    {
        Padding = new Edges(28, 20);
        var words = new Column { Grow = 1, Children = [requesterNameText, new Row { Gap = 20, Children = [typeText, progressText] }, ownedOrXpText] };
        Add(new Row { Gap = 24, Children = [icon, words, donateButton, collectButton, donateCompletedObject] });
    }

    public string? RequestId { get; private set; }

    public void Bind(DonationRequestDto? request, Action<DonationRequestDto> donate, Action<DonationRequestDto> collect)
    {
        Active = request is not null;
        RequestId = request?.requestId;
        if (request is null)
            return;
        icon.Picture = DonationAssetTypeUtil.SpriteOf(request.assetType);
        requesterNameText.SetPlayerText(DonationAssetTypeUtil.ResolveRequesterName(request.requesterName));
        typeText.SetText(DonationAssetTypeUtil.DisplayName(request.assetType));
        progressText.SetText($"{request.slotsFilled}/{request.slotsTotal}");

        // No viewer id is passed here, so the offer rests on the request's own data.
        var offer = request.OfferTo(viewerId: null);
        donateButton.Active = offer == DonationOffer.Donate;
        collectButton.Active = offer == DonationOffer.Collect;
        donateCompletedObject.Active = offer is DonationOffer.Waiting or DonationOffer.Completed;
        // The offer decides whether a button is seen, and these flags whether it can be pressed.
        // Gems can stand in for a missing ticket.
        donateButton.Interactable = request.viewerCanDonate || request.payWithGemAvailable;
        // Assigned anew at each Bind, so a reused row acts on its latest request and not on an
        // earlier one.
        donateButton.Pressed = () => donate(request);
        collectButton.Interactable = request.viewerCanCollect;
        collectButton.Pressed = () => collect(request);
        ownedOrXpText.SetText(offer switch
        {
            DonationOffer.Donate => LocalizationManager.GetFormatted("donation.owned_xp", request.viewerOwnedCount, request.xpReward),
            DonationOffer.Collect when request.viewerCanCollect => LocalizationManager.GetFormatted("donation.ready_collect", Math.Max(1, request.collectableAmount)),
            DonationOffer.Collect => LocalizationManager.Get("donation.not_enough_assets"),
            DonationOffer.Completed => DonationAssetTypeUtil.CompletedLabel,
            DonationOffer.Waiting => DonationAssetTypeUtil.WaitingToReceiveLabel,
            _ => "",
        });
    }
}
