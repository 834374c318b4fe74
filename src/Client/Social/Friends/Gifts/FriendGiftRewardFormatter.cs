/*
 * Converts a gift's rewards in two steps: the data with text keys becomes a bundle, and the bundle
 * becomes lines with coins and gems ahead of the things to throw.
 */
namespace Brelta.Client;

/// <summary>Turns what a friend's gift holds into the lines of the chest.</summary>
public static class FriendGiftRewardFormatter
{
    public static RewardAndCosts ToRewardAndCosts(FriendGiftRewardsData? rewards)
    {
        var bundle = new RewardAndCosts { coinCount = rewards?.coinCount ?? 0, gemCount = rewards?.gemCount ?? 0 };
        // Keys that aren't whole numbers are skipped. "07" and "7" give the same id, and the later
        // in ordinal order, "7", wins.
        foreach (var (key, count) in (rewards?.realTimeGifts ?? []).OrderBy(gift => gift.Key, StringComparer.Ordinal))
        {
            if (int.TryParse(key, out var id))
                bundle.realTimeGifts[id] = count;
        }
        return bundle;
    }

    public static List<RewardDto> ToRewardDtos(RewardAndCosts? bundle) =>
    [
        .. RewardLines.Of(bundle, [RewardItem.Coin, RewardItem.Gem]),
        .. RewardLines.Of(bundle, [RewardItem.RealTimeGift]).Where(line => line.count > 0).OrderBy(line => line.content),
    ];
}
