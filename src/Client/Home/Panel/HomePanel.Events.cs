namespace Brelta.Client;

// The rail of events: the tournament and the four side games.
public sealed partial class HomePanel
{
    /// <summary>Once Building has ended, only an amount that still buys something is worth a badge.</summary>
    const int minimmumTessikCost = 1000;

    /// <param name="Waiting">The number on its badge.</param>
    sealed record EventEntry(HomeTile Button, bool RunsAbroad, bool IsOn, Func<Task> Enter, int Waiting = 0, bool HasUnclaimedSafepoint = false);

    /// <summary>As they stand now.</summary>
    EventEntry[] Events =>
    [
        new(tournomentButton, RunsAbroad: false, allData.ShouldShowTournamentOnHome(), NotYet), // AWAITS side-games: flows, counts and safepoints.
        new(puzzleMinigameButton, RunsAbroad: false, allData.HaveActivePuzzle, NotYet),
        new(challengesMinigameButton, RunsAbroad: true, allData.HaveActiveChallenge, NotYet),
        new(buildingMinigameButton, RunsAbroad: true, allData.HaveActiveBuilding, NotYet),
        new(iranTourismMinigameButton, RunsAbroad: false, allData.HaveActiveIranTourism, NotYet),
    ];

    void ShowEvents()
    {
        foreach (var entry in Events)
        {
            entry.Button.Active = entry.IsOn && IsReturningPlayer && (entry.RunsAbroad || !LocalizationManager.IsForeign);
            entry.Button.PressedAsync = entry.Enter;
        }

        moneyBasedTournamentButton.Active = !tournomentButton.Active && !LocalizationManager.IsForeign;
        moneyBasedTournamentButton.Pressed = () => Toast.Plain("home.there_s_no_active_tournament", ToastHold);
        RefreshSideGameBadges();
    }

    /// <summary>The counts and safepoints of all side games, from what is known: nothing is fetched.</summary>
    public void RefreshSideGameBadges()
    {
        foreach (var entry in Events)
        {
            entry.Button.markers.badge.ShowCount(entry.IsOn ? entry.Waiting : 0);
            entry.Button.markers.safepoint.Active = entry is { IsOn: true, HasUnclaimedSafepoint: true };
        }

        RefreshLevelUnlockNotifs();
    }

    public void RefreshPuzzleBadge() => RefreshSideGameBadges();

    public void RefreshChallengesBadge() => RefreshSideGameBadges();

    public void RefreshBuildingBadge() => RefreshSideGameBadges();

    public void RefreshIranTourismBadge() => RefreshSideGameBadges();

    public void RefreshTournamentAndStoreDiscountButtons() => Run(async () =>
    {
        var info = await Await(allData.FetchGameInfo(forceFetch: true));
        await Await(allData.GetTournamentForClient(showLoading: false));
        if (info is null || !IsReturningPlayer)
            return;
        await Guarded("RefreshDiscount", SetupDiscountPackages);
        ShowEvents();
    });

    Task ShowPendingReturnMinigameGrantPopupsAsync() => Task.CompletedTask; // AWAITS side-games: the chain of grants.

    void RememberSideGameAmountsAsSeen() { } // AWAITS side-games: the two last-seen amounts.
}
