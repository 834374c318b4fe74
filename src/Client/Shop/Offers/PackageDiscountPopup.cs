/*
 * Shows a single offer in a popup whose nodes are refilled by SetData. Open gets the popup from
 * the coordinator and hands it the offer; SetData then writes texts, price, discount and limit,
 * starts the countdown and the background's load, and adds a card for each line from OfferRewards.
 * CurrentPackage is the state they share: the buy limit is read from it, and a picture that
 * arrives late is checked against it.
 */
namespace Brelta.Client;

/// <summary>One bundle that is on offer: what is in it, what it costs and how long it lasts.</summary>
public sealed class PackageDiscountPopup : Popup
{
    const float CardWidth = 206;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly Sheet sheet = new(null, Look.Of(TileColor.Purple), "gift") { Width = 940, Gap = 20 };
    readonly Image backgroundImage = new() { Fit = Fit.Cover, Radius = Look.RowRadius };
    readonly OfferCountdown timerContainer = new() { Place = Place.BottomStart(300, 68, 16, 16), Active = false };
    readonly DiscountTag discountContainer = new(Look.Body) { Place = Place.TopEnd(270, 72, 16, 16), Active = false };
    readonly TextPrefab descriptionText = new(fontSize: 34) { Wrap = true, Align = TextAlign.Center };
    readonly Flow rewardsContent = new() { Gap = 20, Along = Align.Center };
    readonly TextPrefab basePriceText = new(fontSize: 52) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center };
    readonly TextPrefab buyLimitTextContainer = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.DarkRed, Align = TextAlign.Center, Active = false };

    public PackageDiscountPopup()
    {
        cantBeOpenWithOthers = true;
        var stage = new Showcase { Height = 336 };
        stage.Face.Picture = Host.Content.Picture("shopping-bags");
        stage.Add(backgroundImage, timerContainer, discountContainer);
        var notSold = new TextPrefab("shop.not_sold_here", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center, Wrap = true };
        sheet.Add(stage, descriptionText, rewardsContent, new Column { Children = [basePriceText, buyLimitTextContainer, notSold] });
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public DiscountPackageDTO? CurrentPackage { get; private set; }

    public static async Task Open(DiscountPackageDTO? package)
    {
        // Without a coordinator, or when OpenPopup yields null, the offer is dropped silently.
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<PackageDiscountPopup>())?.SetData(package);
    }

    public void SetData(DiscountPackageDTO? package)
    {
        // Set before the rest, because RefreshBuyLimitUiPublic and LoadBackground read the offer
        // from here.
        CurrentPackage = package;
        rewardsContent.DestroyChildren();
        if (package is null)
            return;
        sheet.Title.SetText(package.LocalizedName);
        descriptionText.SetText(package.LocalizedDescription);
        basePriceText.SetText(LocalizationManager.GetFormatted("home.thousand_toman", package.price));
        // In an offer this field holds the percentage.
        discountContainer.Active = package is { haveDiscount: true, discountedPrice: > 0 };
        // StoreItem shows the same inherited field as a price, so the two can't share this step.
        discountContainer.Show(package.discountedPrice);
        RefreshBuyLimitUiPublic();
        timerContainer.Start(package.deadlineHuman);
        // Not awaited, so texts and cards don't wait for the download.
        Run(() => LoadBackground(package.LocalizedBackgroundUrl));
        foreach (var line in OfferRewards.Of(package))
        {
            var card = rewardsContent.Add(new RewardUI(CardWidth));
            card.Initialize(allData, line.item, line.content, line.count);
            card.ShowTitle();
        }
    }

    /// <summary>Shows how often the offer can still be bought, also when that has changed since it was set.</summary>
    public void RefreshBuyLimitUiPublic()
    {
        // The pattern fails for null too, so without an offer the line is hidden and the null
        // arguments below are not seen.
        buyLimitTextContainer.Active = CurrentPackage is { buyLimit: > 0 };
        // The limit goes in first, then what is left: with a limit of 3 and one purchase left the
        // arguments are 3 and 1, and each translation has to count on that order.
        buyLimitTextContainer.SetText(LocalizationManager.GetFormatted("home.purchases_left", CurrentPackage?.buyLimit, CurrentPackage?.remainingBuys));
    }

    async Task LoadBackground(string url)
    {
        if (url == "")
            return;
        // The inner assignment hands the loaded picture both to the cache and to the lines below.
        // The cache takes no null, so a load that yields none is tried again next time.
        if (!allData.TryGetDiscountPackageSprite(url, out var picture))
            allData.SetDiscountPackageSprite(url, picture = await Await(Host.WebPictures.Load(url)));
        // SetData may have brought in another offer during the wait. A picture whose address is no
        // longer the current one is kept in the cache but not shown.
        if (url == CurrentPackage?.LocalizedBackgroundUrl)
            backgroundImage.Picture = picture;
    }
}
