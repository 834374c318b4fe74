using static Brelta.Client.RewardItem;

namespace Brelta.Client;

/// <summary>The orders in which a milestone's bundle is listed, previewed and handed out.</summary>
public static class MilestoneRewards
{
    static readonly RewardItem[] tickets = [RerollTicket, RedrawTicket, RewheelTicket, EscapeCard];

    static readonly RewardItem[] onDisplay =
        [Coin, Gem, .. tickets, RewardItem.Avatar, RewardItem.Dice, Frame, Banner, RewardItem.Board, Logo, TextSticker, RewardItem.Pawn, RealTimeGift];

    static readonly RewardItem[] mostSpecialFirst =
        [Logo, RewardItem.Dice, Frame, Banner, RewardItem.Board, RewardItem.Avatar, TextSticker, RewardItem.Pawn, RealTimeGift, .. tickets, Gem, Coin];

    /// <summary>The chest has no card for a text sticker.</summary>
    public static IReadOnlyList<RewardItem> InChest { get; } =
        [Coin, Gem, .. tickets, RewardItem.Avatar, RewardItem.Pawn, Banner, RewardItem.Board, RewardItem.Dice, Frame, Logo, RealTimeGift];

    public static IReadOnlyList<RewardItem> InChestPawnLate { get; } =
        [Coin, Gem, .. tickets, RewardItem.Avatar, Banner, RewardItem.Board, RewardItem.Dice, Frame, RewardItem.Pawn, Logo, RealTimeGift];

    public static IEnumerable<RewardDto> EnumerateRewards(RewardAndCosts? bundle) => Counted(bundle, onDisplay);

    public static IEnumerable<RewardDto> EnumerateRewardsOrderedForPreview(RewardAndCosts? bundle) => Counted(bundle, mostSpecialFirst);

    public static RewardDto? GetPreviewRewardForSafepoint(RewardAndCosts? bundle) => EnumerateRewardsOrderedForPreview(bundle).FirstOrDefault();

    /// <summary>What was granted for the key, or all of it where the server names no such milestone.</summary>
    public static List<RewardDto> MergeSafepointGrantsToRewardDtos(List<PuzzleSafepointGrant> grants, string key, IReadOnlyList<RewardItem> order)
    {
        var asked = grants.FindAll(grant => key.Equals(grant?.safepoint, StringComparison.OrdinalIgnoreCase));
        return [.. (asked.Count > 0 ? asked : grants).SelectMany(grant => RewardLines.Of(grant?.reward, order))];
    }

    /// <summary>A card for each part of the bundle, in place of what the holder had.</summary>
    public static void ShowCards(Node holder, RewardAndCosts? bundle, float width) => ShowCards(holder, [.. EnumerateRewards(bundle)], width);

    public static void ShowCards(Node holder, RewardDto[] lines, float width)
    {
        holder.DestroyChildren();
        foreach (var line in lines)
        {
            var card = holder.Add(new RewardUI(width));
            card.Initialize(ServiceLocator.Get<AllData>(), line.item, line.content, line.count, showLoading: false);
            card.ShowTitle();
        }
    }

    static IEnumerable<RewardDto> Counted(RewardAndCosts? bundle, RewardItem[] order) =>
        RewardLines.Of(bundle, order).Where(line => line.item != RealTimeGift || line.count > 0);
}
