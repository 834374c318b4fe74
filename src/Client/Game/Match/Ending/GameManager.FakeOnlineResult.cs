namespace Brelta.Client;

// A match that looked like an online one was decided here. Its rewards are real, so the server has to hear of the result:
// once, whether the person stayed for the standings or went home before.
public partial class GameManager
{
    Task<GameOverResult?>? fakeOnlineSubmission;

    /// <summary>The server's answer, none when it gave nothing. Whoever asks later gets the first answer.</summary>
    public Task<GameOverResult?> SubmitFakeOnlineResultAndParseAsync(int rank, int addingTessik) => fakeOnlineSubmission ??= Submit(rank, addingTessik);

    async Task<GameOverResult?> Submit(int rank, int addingTessik)
    {
        var reply = await ServiceLocator.Get<ServerHandler>()
            .SubmitFakeOnlineResultAsync(rank, addingTessik, networkGameManager.activeFakeOnlineGameId, retryOnGameNotStarted: true);
        if (ReadSubmissionReply(reply) is { } result)
            return result;
        Log.Warning(nameof(GameManager), $"The rewards for place {rank} could not be claimed: {reply ?? "no answer"}");
        return null;
    }

    GameOverResult? ReadSubmissionReply(string? reply)
    {
        if (string.IsNullOrEmpty(reply))
            return null;
        var result = ParseGameOver(reply);
        if (Wire.TryParse(reply) is not { } answer)
            return result;
        if (WireValues.ReadText(answer["fakeOnlineGameId"]) is { Length: > 0 } gameId)
            networkGameManager.SetActiveFakeOnlineGameId(gameId);
        var hasRewards = !result.skipped && !GameRewards.ServerRewardsLookEmpty(result.rewards);
        var hasError = !string.IsNullOrEmpty(WireValues.ReadText(answer.First("error", "error_code", "message")));
        return WireValues.ReadOptionalBool(answer["success"], true) || hasRewards || !hasError ? result : null;
    }

    /// <summary>The place of the person at this device is settled, and leaving must not cost them what it brings.</summary>
    public bool HasPlaceToClaim => isFakeOnline && (isGameOver || authoritativeMidMatchBrokePanelOpened && thisPlayer is { isBroke: true });

    /// <summary>0 for somebody who still plays.</summary>
    int SettledPlaceOf(Player person) => isGameOver && !(is2Versus2Mode ? IsLocalTeamFullyBrokeForYouAreBrokeGate : person.isBroke) ? 1
        : IsRegisteredAsBroke(person) ? GetAuthoritativePlacementRank(person) : 0;

    /// <summary>The person at this device is out and doesn't wait for the end. They get home whatever fails on the way.</summary>
    public Task LeaveBrokeMatchToHomeAsync() => brokeLeave ??= LeaveBroke();

    Task? brokeLeave;

    async Task LeaveBroke()
    {
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.Other);
        if (isFakeOnline && thisPlayer is not null && SettledPlaceOf(thisPlayer) is > 0 and var place)
            await TryAsync(() => ClaimPlace(place));
        // Nobody comes back to watch bots.
        else if (IsOfflineWithBot)
            networkGameManager.GameOver();
        await TryAsync(networkGameManager.AbandonMatchFromBrokeHomeAsync);
        LoadingPopup.Instance?.Hide(LoadingSource.Other);
        GameUIMatchServices.LeaveTo(ClientCoordinator.HomeSceneName);
    }

    async Task ClaimPlace(int place)
    {
        // What has been paid out must not be taken up again, and claimed a second time.
        if (await SubmitFakeOnlineResultAndParseAsync(place, addingTessik: place == 1 ? thisPlayer!.config.money : 0) is not null)
            networkGameManager.GameOver();
    }

    static async Task TryAsync(Func<Task> extra)
    {
        try
        {
            await extra();
        }
        catch (Exception error)
        {
            Log.Error(nameof(GameManager), error);
        }
    }
}
