/*
 * Reports what players receive, spend and reach in the side games. Joins, progress, completion and
 * safepoints are all put together in Minigame, while costs and rewards go to the spending and
 * reward reports used for the rest of the game. An empty source, type or action drops the report,
 * so no name with a blank part is sent.
 */
namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    const string MINIGAME_PROGRESS_PREFIX = "minigame_progress:";

    public void LogPuzzlePieceReceived(string source, int count)
    {
        if (source != "")
            Design($"puzzle_piece_received:{source}", count);
    }

    public void LogIranTourismTicketReceived(string source, int count)
    {
        if (source != "")
            Design($"irantourism_ticket_received:{source}", count);
    }

    /// <param name="minigameType">"puzzle", "irantourism", "challenge", "building" or "tournament".</param>
    public void LogMinigameJoin(string minigameType) => Minigame(minigameType, "join");

    public void LogMinigameProgress(string minigameType, string action, int currentProgress) => Minigame(minigameType, action, currentProgress);

    public void LogMinigameComplete(string minigameType, int totalProgress) => Minigame(minigameType, "complete", totalProgress);

    /// <summary>
    /// The percentage becomes part of the name and no value is sent: 50 in "puzzle" gives
    /// "minigame_progress:puzzle:safepoint_claim:50". Zero and below report nothing.
    /// </summary>
    public void LogMinigameSafepointClaim(string minigameType, int percent)
    {
        if (percent >= 1)
            Minigame(minigameType, $"safepoint_claim:{percent}");
    }

    void Minigame(string minigameType, string action, double? value = null)
    {
        if (minigameType != "" && action != "")
            Design($"{MINIGAME_PROGRESS_PREFIX}{minigameType}:{action}", value);
    }

    /// <summary>
    /// Each currency is reported by itself, so a join that costs both gives two reports. With 100
    /// coins and 0 gems for "puzzle" there is one, of 100 "coin" for "puzzle_join".
    /// </summary>
    public void LogMinigameJoinSpend(string minigameType, int coinCost, int gemCost)
    {
        if (minigameType == "")
            return;
        if (coinCost > 0)
            LogSpendForFeature("coin", coinCost, $"{minigameType}_join");
        if (gemCost > 0)
            LogSpendForFeature("gem", gemCost, $"{minigameType}_join");
    }

    public void LogMinigameSafepointRewards(IEnumerable<RewardDto> rewards, string minigameType)
    {
        if (minigameType == "")
            return;
        foreach (var reward in rewards)
        {
            // A reward without a box key has no name to be reported under and is passed over; the
            // rest still follow.
            if (PuzzlePopupUtils.RewardItemToShowAsBoxKey(reward.item) is not { } key)
                continue;
            if (reward.item is RewardItem.Coin or RewardItem.Gem)
                LogReward(key, reward.content, minigameType);
            else
                LogReceiveCosmetic(key, reward.content, minigameType);
        }
    }
}
