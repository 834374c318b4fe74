namespace Brelta.Client;

// What a reward brings for the side games.
public sealed partial class AllData
{
    // AWAITS side-games: the pieces join those that wait to be revealed.
    public (bool Granted, List<string>? PieceIds, List<PuzzleSafepointGrant>? Safepoints) ApplyPuzzlePieceFromRewardPayload(RewardAndCosts? reward, string? rewardSourceKey = null)
    {
        List<string> pieces = [.. (reward?.puzzle_piece_ids ?? []).Prepend(reward?.puzzle_piece_id).Select(id => id?.Trim() ?? "").Where(id => id != "").Distinct()];
        if (pieces.Count == 0)
            return (false, null, reward?.puzzle_safepoint_rewards);
        AnalyticsManager.Instance?.LogPuzzlePieceReceived(string.IsNullOrEmpty(rewardSourceKey) ? "other" : rewardSourceKey, pieces.Count);
        return (true, pieces, reward?.puzzle_safepoint_rewards);
    }

    // AWAITS side-games: the tickets join those that wait to be placed.
    public (bool Granted, int Count) ApplyIranTourismFromRewardPayload(RewardAndCosts? reward, string? rewardSourceKey = null)
    {
        if (reward is not { irantourism_granted_stamp_count: > 0 and var count })
            return (false, 0);
        AnalyticsManager.Instance?.LogIranTourismTicketReceived(string.IsNullOrEmpty(rewardSourceKey) ? "other" : rewardSourceKey, count);
        return (true, count);
    }
}
