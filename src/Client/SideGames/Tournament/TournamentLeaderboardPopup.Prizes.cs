namespace Brelta.Client;

// The prizes of the first three ranks and of the lottery, above the ranking and in its rows.
public sealed partial class TournamentLeaderboardPopup
{
    const string Tag = "[Tournament]";

    public readonly IReadOnlyList<PrizeButton> prizeButtons = [.. LeaderboardUser.Medals.Select(medal => new PrizeButton(medal, 88) { Active = false })];

    /// <summary>None for a prize that has neither words nor an amount.</summary>
    public static string? BuildRewardLabel(TournamentLeaderboardReward? prize) => prize switch
    {
        { HasDisplayText: true } => prize.LocalizedDescription,
        { IsCashPrize: true } => LocalizationManager.FormatNumber(prize.realMoney),
        _ => null,
    };

    void DisplayRewards()
    {
        if (tournamentData.rewards is null)
        {
            Log.Warning(Name, $"{Tag} DisplayRewards called with null rewards; skipping reward UI.");
            return;
        }

        foreach (var (index, cell) in prizeButtons.Index())
        {
            cell.Active = RankHasDeterministicReward(index + 1);
            cell.button.Pressed = () => ShowRewardPanel(cell);
            if (!cell.Active || GetRewardForRank(index + 1) is not { } prize)
                continue;
            if (BuildRewardLabel(prize) is { } label)
            {
                cell.panel.Initialize(label, prize.IsItemPrize);
                LoadPicture(prize, cell);
            }
            else
            {
                Log.Warning(Name, $"{Tag} Rank {index + 1} reward has no description from server; the cell keeps its placeholder.");
            }
        }
    }

    void ShowRewardPanel(PrizeButton pressed)
    {
        foreach (var cell in prizeButtons)
            cell.ClosePanel();
        pressed.Pop();
    }

    void ApplyPlayerRowReward(LeaderboardUser row, int rank, bool isDrawn)
    {
        row.ClearTournamentReward();
        if (RankHasDeterministicReward(rank))
        {
            var prize = GetRewardForRank(rank);
            row.InitializeRewardButton(BuildRewardLabel(prize) ?? tournamentData.LocalizedCertainRewards, prize?.IsItemPrize ?? true);
            LoadPicture(prize, row.RewardButton);
        }

        if (!isDrawn)
            return;
        var drawn = GetLotteryReward();
        row.InitializeLotteryRewardButton(BuildRewardLabel(drawn) ?? tournamentData.LocalizedUncertainRewards, drawn?.IsItemPrize ?? true);
        LoadPicture(drawn, row.LotteryRewardButton);
        if (!row.LotteryRewardButton.Active)
            Log.Warning(Name, $"{Tag} Lottery winner has no rewards.lottery / uncertain_rewards from server.");
    }

    bool RankHasDeterministicReward(int rank) => rank switch
    {
        1 => tournamentData.first_player_has_reward,
        2 => tournamentData.second_player_has_reward,
        3 => tournamentData.third_player_has_reward,
        _ => false,
    };

    TournamentLeaderboardReward? GetRewardForRank(int rank) => rank switch
    {
        1 => tournamentData.rewards?.first,
        2 => tournamentData.rewards?.second,
        3 => tournamentData.rewards?.third,
        _ => null,
    };

    TournamentLeaderboardReward? GetLotteryReward() => tournamentData.rewards?.lottery ?? tournamentData.rewards?.lottory;

    static void LoadPicture(TournamentLeaderboardReward? prize, PrizeButton slot) =>
        Run(() => PuzzlePopupUtils.LoadImageAsync(prize?.LocalizedImageUrl, slot.panel.rewardImage));
}
