namespace Brelta.Client;

// A match that looked like an online one was decided here. Its rewards are real, so the server has to hear of the result: as
// soon as it is known, for the window may be closed at any moment.
public partial class GameManager
{
    void ClaimPlaceOnceSettled()
    {
        // A partner who plays on may still win for both.
        if (!isFakeOnline || thisPlayer is null || (is2Versus2Mode && !IsATeamOut) || SettledPlaceOf(thisPlayer) is not (> 0 and var place))
            return;
        KeepMatch();
        Run(() => ClaimPlace(place));
    }

    /// <summary>The server's answer, null when it gave nothing. Whoever asks later gets the same, or has it asked again.</summary>
    public Task<GameOverResult?> SubmitFakeOnlineResultAndParseAsync(int rank) =>
        networkGameManager.ClaimPlace(rank, addingTessik: rank == 1 ? thisPlayer!.config.money : 0, reply =>
        {
            var result = ReadSubmissionReply(reply);
            if (result is null)
                Log.Warning(nameof(GameManager), $"The rewards for place {rank} could not be claimed: {reply ?? "no answer"}");
            return result;
        });

    GameOverResult? ReadSubmissionReply(string? reply)
    {
        if (string.IsNullOrEmpty(reply))
            return null;
        var result = ParseGameOver(reply);
        if (Wire.TryParse(reply) is not { } answer)
            return result;
        var hasRewards = !result.skipped && !GameRewards.ServerRewardsLookEmpty(result.rewards);
        var hasError = !string.IsNullOrEmpty(WireValues.ReadText(answer.First("error", "error_code", "message")));
        return WireValues.ReadOptionalBool(answer["success"], true) || hasRewards || !hasError ? result : null;
    }

    /// <summary>0 for somebody who still plays.</summary>
    int SettledPlaceOf(Player person)
    {
        var isOut = is2Versus2Mode ? IsLocalTeamFullyBrokeForYouAreBrokeGate : person.isBroke;
        return IsGameOver().Over && !isOut ? 1
            : IsRegisteredAsBroke(person) ? GetAuthoritativePlacementRank(person)
            : 0;
    }

    /// <summary>
    /// The person at this device is out, or gives a paid match up, and doesn't wait for the end. They get home whatever fails
    /// on the way.
    /// </summary>
    public Task LeaveBrokeMatchToHomeAsync() => networkGameManager.GoHome(() =>
    {
        // Nobody comes back to watch bots, or to what was given up.
        if (isFakeOnline || IsOfflineWithBot)
            networkGameManager.GameOver();
        // Whoever gives up is last, however many are out. Unreported, the match would count as interrupted, and its fee come back.
        if (isFakeOnline && thisPlayer is not null)
            Run(() => ClaimPlace(SettledPlaceOf(thisPlayer) is > 0 and var place ? place : activePlayerCount));
        return networkGameManager.AbandonMatchFromBrokeHomeAsync();
    });

    /// <summary>Nobody waits for the server: the purse, here or at home, follows when it has answered.</summary>
    async Task ClaimPlace(int place)
    {
        await SubmitFakeOnlineResultAndParseAsync(place);
        ServiceLocator.Get<AllData>().RereadPlayer();
    }
}
