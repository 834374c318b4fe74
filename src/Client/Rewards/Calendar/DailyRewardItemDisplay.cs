/*
 * Puts a reward's picture above its amount, both scaled from the size that DailyRewardItem works
 * out.
 */
namespace Brelta.Client;

/// <summary>One thing that a day brings, above its number.</summary>
public sealed class DailyRewardItemDisplay : Column
{
    public DailyRewardItemDisplay(AllData allData, RewardDto line, float size)
    {
        var rewardIcon = new RewardPicture(size);
        var amountText = new TextPrefab(fontSize: Math.Max(Look.Small, size * 0.36f)) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.3f };
        // For a gift or a cosmetic, content is an id and not an amount. Gifts also pass IsCounted,
        // so they must be tested first.
        var amount = line.item == RewardItem.RealTimeGift ? line.count
            : line.item.IsCounted() ? line.content
            : 1;
        amountText.SetText($"{amount}");
        Width = size;
        Add(rewardIcon, amountText);
        Run(() => rewardIcon.Show(allData, line.item, line.content));
    }
}
