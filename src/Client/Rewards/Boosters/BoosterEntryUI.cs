/*
 * Lays out one booster pack as a card with picture, title, multipliers and price. Lists should go
 * through Shown first: it keeps the booster types 1 to 3, which the constructor needs to find a
 * picture, and sorts them by type.
 */
using static Brelta.Client.BoosterItem;

namespace Brelta.Client;

/// <summary>One booster pack, with what it doubles and what it costs.</summary>
public sealed class BoosterEntryUI : RowCard
{
    static readonly string[] pictures = ["high-voltage", "fire", "rocket"];

    public BoosterEntryUI(StoreItemData pack)
    {
        var rewardsContainer = new Row
        {
            Gap = 28,
            Children = [new BoosterItem(BoosterRewardKind.Cup, pack.cup), new BoosterItem(BoosterRewardKind.Coin, pack.coin), new BoosterItem(BoosterRewardKind.Xp, pack.xp)],
        };
        var titleText = new TextPrefab(fontSize: 40) { Weight = Weight.Bold };
        titleText.SetText(BoosterPopup.GetEntryTitle(pack.boosterType));
        // Needs both the flag and a positive price. With price 50000 and discountedPrice 30000,
        // 30,000 is the main price and 50,000 is struck out above it.
        var isReduced = pack is { haveDiscount: true, discountedPrice: > 0 };
        var buttonPriceText = new TextPrefab(fontSize: 36) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center };
        buttonPriceText.SetText(LocalizationManager.GetFormatted("shop.toman", BoosterPopup.FormatPrice(isReduced ? pack.discountedPrice : pack.price)));
        var price = new Column { Width = 260, Children = [buttonPriceText] };
        if (isReduced)
        {
            price.Insert(0, new StruckPrice { Color = Look.SoftInk }).SetText(BoosterPopup.FormatPrice(pack.price));
            // Two fields can hold the percentage; the second counts only when the first isn't
            // positive.
            Add(new DiscountTag { Floats = true, Place = Place.TopEnd(190, 48, -6, -22) }).Show(pack.discountedPercentage > 0 ? pack.discountedPercentage : pack.discountePercentage);
        }
        Height = 176;
        // Types start at 1 and the array at 0, so type 3 takes "rocket". Any other type would
        // throw here.
        Line.Add(
            new Image(pictures[pack.boosterType - 1]) { Width = 120, Height = 120 },
            new Column { Grow = 1, Gap = 6, Children = [titleText, rewardsContainer] },
            price);
    }

    /// <summary>The packs that can be shown, shortest first.</summary>
    public static IEnumerable<StoreItemData> Shown(IEnumerable<StoreItemData>? packs) =>
        (packs ?? []).Where(pack => pack is { isBooster: true, boosterType: >= 1 and <= 3 }).OrderBy(pack => pack.boosterType).Take(pictures.Length);
}
