namespace Brelta.Client;

// What the person at this device has earned.
public partial class GameOverPanel
{
    /// <summary>The rewards are shown, but the player won't get them.</summary>
    bool areRewardsRefused;

    /// <summary>The server's word, completed by our own figures where it says nothing.</summary>
    async Task<GameRewards> ResolveThisPlayerRewardsAsync(Player local, int rank, GameOverResult? result)
    {
        var manager = Manager!;
        Data.AddMatchAddingTessik(local.config.money);
        if (manager.isFakeOnline && (result is null or { skipped: true } || GameRewards.ServerRewardsLookEmpty(result.rewards)))
        {
            result = await manager.SubmitFakeOnlineResultAndParseAsync(rank);
            areRewardsRefused = result is null && !manager.networkGameManager.IsPlaceOwed;
        }

        var told = result is { skipped: false } ? result.rewards : null;
        if (told is not null && (!result!.already_granted || manager.IsAuthoritativeOnline2Vs2))
            Data.ApplyEndGameMinigameRewards(told);
        var shown = told ?? new GameRewards();
        if (GameRewards.PrimaryDisplayRewardsEmpty(told))
        {
            var known = manager.TryGetLastAuthoritativeMidMatchRewards;
            shown.MergePrimaryDisplayRewards(GameRewards.PrimaryDisplayRewardsEmpty(known) ? ComputeFallbackRewardsForRank(local, rank) : known!);
        }

        if (shown.levelUps.Count > 0)
            LevelUpChecker.ScheduleLevelUpPopup(shown.levelUps[^1]);
        return shown;
    }
}
