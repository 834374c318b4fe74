/*
 * Shows the current mission, or a card that says why there is none, and replaces the mission in
 * two ways. When the countdown ends, OnMissionResetFinished fetches until the server names a new
 * reset time. When the player pays gems, OnRerollMissionClicked checks the cost, sends the request
 * and leaves the result to ShowReroll. Both end in RefreshMissionUi, which draws from
 * challengeInfo and restarts the countdown if its end has changed.
 */
namespace Brelta.Client;

// The mission, and the two ways to the next one: gems and midnight.
public sealed partial class ChallengesGamePopup
{
    /// <summary>
    /// The first pause between two fetches after the countdown; each later one is twice as long.
    /// </summary>
    const double SecondsToSecondLook = 3;

    public readonly ChallengeQuestView questView = new() { Grow = 1 };

    /// <summary>What the countdown runs to, in seconds.</summary>
    long? missionEnd;

    readonly Card noMission = new() { Grow = 1, Height = 150, Active = false };
    readonly Image noMissionPicture = new() { Width = 96, Height = 96 };
    readonly TextPrefab noMissionText = new() { Weight = Weight.Bold, MinFontSize = Look.Tiny };

    void RefreshMissionUi()
    {
        var isCompleted = challengeInfo.IsPathCompleted();
        var isOver = challengeInfo.IsOverAt(PuzzlePopupUtils.UnixNow);
        noMission.Active = isCompleted || isOver || !challengeInfo.HasMission;
        noMissionPicture.Picture = Host.Content.Picture(isCompleted ? "trophy" : "hourglass-done");
        // A completed path takes precedence over a game that has ended. The connection text
        // remains for a running game whose row has no mission.
        noMissionText.SetLocalizedText(isCompleted ? "challenge.path_completed" : isOver ? "challenge.no_more_missions" : "common.connection_error_please_try_again");
        questView.Active = !noMission.Active;
        questView.Initialize(challengeInfo);
        // Has to follow the change of questView.Active, which decides whether there is an end to
        // count down to.
        SetupMissionResetTimer();
    }

    void SetupMissionResetTimer()
    {
        // Without a visible mission the end is 0. On the first call that still differs from the
        // null in missionEnd, so CountDown is called once in that case too.
        var end = questView.Active ? PuzzlePopupUtils.ToSeconds(challengeInfo.mission_next_reset_timestamp) : 0;
        // The one that runs may be about to ring.
        if (end == missionEnd)
            return;
        missionEnd = end;
        questView.CountDown(PuzzlePopupUtils.TimeUntil(end));
    }

    async Task OnMissionResetFinished()
    {
        // By a clock that is fast, the server's day has still to turn.
        var turned = challengeInfo.mission_next_reset_timestamp;
        var pause = SecondsToSecondLook;
        // Stops without a change when no row arrives or the row belongs to another challenge.
        // Otherwise it looks at once, then after pauses of 3, 6, 12 seconds and so on, until the
        // reset time differs.
        while (await Await(SideGame.Challenges.FetchRow()) is ChallengesMinigameData row && row.challenge_id == challengeInfo.challenge_id)
        {
            if (row.mission_next_reset_timestamp != turned)
            {
                challengeInfo = row;
                RefreshMissionUi();
                return;
            }

            await Seconds(pause);
            pause *= 2;
        }
    }

    // Goes on without the screen: the purse has changed also when it has closed.
    async Task OnRerollMissionClicked()
    {
        // Read before the request, because the reply is merged into the same row and the sound
        // depends on what this reroll cost.
        var cost = challengeInfo.mission_reroll_cost_gem;
        // A roll in progress ends the method before the cost check, so no store or message appears
        // over the moving pawn.
        if (rollInProgress || !await Await(MinigameJoinEntryUtils.TryValidateEntryCostAsync(Data, coinCost: 0, cost)))
            return;
        var result = await Data.RerollChallengesMission(challengeInfo.challenge_id ?? "");
        if (!IsDestroyed)
            await ShowReroll(result, cost);
        // The player's data is fetched anew instead of subtracting the cost here.
        if (result.Success)
            ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(await Data.GetThisPlayerData(forceFetch: true));
    }

    async Task ShowReroll(ServerResult<ChallengesRerollMissionResponse> result, int cost)
    {
        if (result is not { Success: true, Data: { } next })
        {
            // Without an answer the mission may be another all the same.
            var asked = (challengeInfo.mission_quest_key, challengeInfo.mission_reroll_cost_gem);
            await CatchUp();
            // The pair is compared with the row as it is after CatchUp. If either the key or the
            // cost differs, the reroll counts as done and no failure is shown; the cost also
            // reveals a reroll that drew the same key again.
            if (asked == (challengeInfo.mission_quest_key, challengeInfo.mission_reroll_cost_gem))
                await ShowRerollMissionFailureAsync(result.Data);
            else
                PressGuard.AwaitCalm(questView.RerollButton);
            return;
        }

        if (cost > 0)
            AudioManager.Play("SpendMoney");
        // Merge first, then hand the row back, then draw: RefreshMissionUi reads challengeInfo.
        challengeInfo.Merge(next);
        Data.ApplyChallengesMinigameSnapshot(challengeInfo);
        RefreshMissionUi();
        PressGuard.AwaitCalm(questView.RerollButton);
    }

    Task ShowRerollMissionFailureAsync(ChallengesRerollMissionResponse? reply)
    {
        // With no reply both sides are null and the comparison is false, so the store opens only
        // when the server has sent both numbers, such as 5 owned and 10 needed.
        if (reply?.haveGem < reply?.needGem)
            return MinigameJoinEntryUtils.OpenStoreForInsufficientAsync(Price_Kind.Gem);
        return MinigameJoinEntryUtils.ShowFailure(reply?.error,
            challengeInfo.IsOverAt(PuzzlePopupUtils.UnixNow) ? LocalizationManager.Get("challenge.no_more_missions")
            : string.IsNullOrEmpty(reply?.error) ? LocalizationManager.Get("challenge.reroll_failed")
            : MinigameJoinEntryUtils.GetJoinErrorMessage(reply.error));
    }
}
