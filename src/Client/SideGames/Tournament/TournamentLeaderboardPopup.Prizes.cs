namespace Brelta.Client;

// The prizes of the first three ranks and of the lottery, above the ranking and in its rows.
public sealed partial class TournamentLeaderboardPopup
{
    const string Tag = "[Tournament]";

    /// <summary>
    /// The three medals, each with its prize in a bubble. That hangs below, in front of the podium, whose steps are wider
    /// and stand in another order: so the bubble shows its medal, too.
    /// </summary>
    public readonly IReadOnlyList<PrizeButton> prizeButtons =
        [.. LeaderboardUser.Medals.Select(medal => new PrizeButton(medal, 88) { Active = false, panel = { Place = Place.TopCenter(390, 112, x: -36, y: 104), Medal = medal } })];

    /// <summary>A prize in words; null for one that has neither words nor an amount.</summary>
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
            if (cell.Active && GetRewardForRank(index + 1) is { } prize)
                CreateReward(prize, cell, rank: index + 1);
        }
    }

    void CreateReward(TournamentLeaderboardReward prize, PrizeButton cell, int rank)
    {
        if (BuildRewardLabel(prize) is not { } label)
        {
            Log.Warning(Name, $"{Tag} Rank {rank} reward has no description from server; the cell keeps its placeholder.");
            return;
        }

        cell.panel.Initialize(label, prize.IsItemPrize);
        Run(() => TryApplyRewardImageAsync(prize, cell.panel.SetSprite));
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
            row.InitializeRewardButton(BuildRewardLabel(prize) ?? tournamentData.LocalizedCertainRewards, prize is not { IsCashPrize: true });
            Run(() => TryApplyRewardImageAsync(prize, row.SetRewardSprite));
        }

        if (!isDrawn)
            return;
        var drawn = GetLotteryReward();
        row.InitializeLotteryRewardButton(BuildRewardLabel(drawn) ?? tournamentData.LocalizedUncertainRewards, drawn is not { IsCashPrize: true });
        Run(() => TryApplyRewardImageAsync(drawn, row.SetLotteryRewardSprite));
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

    /// <summary>The usual picture stays when the prize has none of its own.</summary>
    async Task TryApplyRewardImageAsync(TournamentLeaderboardReward? prize, Action<Picture?> setSprite)
    {
        if (!string.IsNullOrEmpty(prize?.LocalizedImageUrl))
            setSprite(await Await(Host.WebPictures.Load(prize.LocalizedImageUrl)));
    }
}
