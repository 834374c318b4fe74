using System.Globalization;

namespace Brelta.Client;

/// <summary>One booster pack, with what it doubles and what it costs.</summary>
public sealed class BoosterEntryUI : RowCard
{
    static readonly string[] titles = ["booster.2_hour_booster", "booster.4_hour_booster", "booster.8_hour_booster"];
    static readonly string[] pictures = ["high-voltage", "fire", "rocket"];

    public BoosterEntryUI(StoreItemData pack)
    {
        var rewardsContainer = new Row
        {
            Gap = 28,
            Children = [new BoosterItem(BoosterItem.BoosterRewardKind.Cup, pack.cup), new BoosterItem(BoosterItem.BoosterRewardKind.Coin, pack.coin), new BoosterItem(BoosterItem.BoosterRewardKind.Xp, pack.xp)],
        };
        var isReduced = pack is { haveDiscount: true, discountedPrice: > 0 };
        var price = new Column { Width = 250, Children = [Figure(FormatPrice(isReduced ? pack.discountedPrice : pack.price), Look.Heading, Look.DarkGreen)] };
        if (isReduced)
        {
            price.Insert(0, Figure(FormatPrice(pack.price), Look.Small, Look.SoftInk));
            var percentage = pack.discountedPercentage > 0 ? pack.discountedPercentage : pack.discountePercentage;
            price.Add(Figure(LocalizationManager.GetFormatted("common.off", percentage), Look.Small, Look.DarkRed));
        }
        Height = 190;
        Line.Add(
            new Image(pictures[pack.boosterType - 1]) { Width = 120, Height = 120 },
            new Column { Grow = 1, Gap = 6, Children = [new TextPrefab(titles[pack.boosterType - 1], 40) { Weight = Weight.Bold }, rewardsContainer] },
            price);
    }

    /// <summary>Those that can be shown, shortest first.</summary>
    public static IEnumerable<StoreItemData> Shown(IEnumerable<StoreItemData>? packs) =>
        (packs ?? []).Where(pack => pack is { isBooster: true, boosterType: >= 1 and <= 3 }).OrderBy(pack => pack.boosterType).Take(titles.Length);

    static string FormatPrice(int price) => price.ToString("N0", CultureInfo.InvariantCulture);

    static TextPrefab Figure(string text, float size, Color color)
    {
        var label = new TextPrefab(fontSize: size) { Weight = Weight.Bold, Color = color, Align = TextAlign.Center, LineHeight = 1.3f };
        label.SetText(text);
        return label;
    }
}
