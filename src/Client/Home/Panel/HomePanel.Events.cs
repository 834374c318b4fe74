namespace Brelta.Client;

// The rail of events: the tournament and the four side games.
public sealed partial class HomePanel
{
    /// <summary>Once Building has ended, only an amount that still buys something is worth a badge.</summary>
    const int minimmumTessikCost = 800;

    /// <param name="Waiting">The number on its badge.</param>
    sealed record RailEvent(HomeTile Button, bool RunsAbroad, bool IsOn, int Waiting = 0, bool HasUnclaimedSafepoint = false);

    /// <summary>The rail's buttons with their events, as these stand now.</summary>
    RailEvent[] Events =>
    [
        new(tournomentButton, RunsAbroad: false, allData.ShouldShowTournamentOnHome()),
        new(puzzleMinigameButton, RunsAbroad: false, allData.HaveActivePuzzle, allData.GetPendingPuzzlePiecesToReveal(), allData.HasUnclaimedPuzzleSafepoints()),
        new(challengesMinigameButton, RunsAbroad: true, allData.HaveActiveChallenge, DiceWorthABadge, allData.HasUnclaimedChallengesSafepoints()),
        new(buildingMinigameButton, RunsAbroad: true, allData.HaveActiveBuilding, TessiksWorthABadge, allData.HasUnclaimedBuildingSafepoints()),
        new(iranTourismMinigameButton, RunsAbroad: false, allData.HaveActiveIranTourism, allData.GetIranTourismPendingStampsForHomeBadge(), allData.HasUnclaimedIranTourismSafepoints()),
    ];

    public static Task HandleTournamentButtonClick() => TournamentEntry.OpenByState();

    public static Task HandlePuzzleButtonClick() => SideGame.Puzzle.OpenByState();

    public static Task HandleChallengesButtonClick() => SideGame.Challenges.OpenByState();

    public static Task HandleBuildingButtonClick() => SideGame.Building.OpenByState();

    public static Task HandleIranTourismButtonClick() => SideGame.Tourism.OpenByState();

    /// <summary>At the end of the path they lead nowhere.</summary>
    int DiceWorthABadge => allData.GetPrimaryChallengeMinigameForHomeDice()?.IsPathCompleted() == true ? 0 : allData.GetChallengesDiceInventoryForHomeBadge();

    int TessiksWorthABadge => allData.GetPrimaryBuildingMinigameForHomeTessik()?.IsTowerCompleted == true
        || allData.GetBuildingTessikInventoryForHomeBadge() is ( < minimmumTessikCost, true) ? 0 : allData.GetBuildingTessikInventoryForHomeBadge().Inventory;

    void ShowEvents()
    {
        foreach (var entry in Events)
            entry.Button.Active = entry.IsOn && IsReturningPlayer && (entry.RunsAbroad || !LocalizationManager.IsForeign);
        moneyBasedTournamentButton.Active = !tournomentButton.Active && !LocalizationManager.IsForeign;
        RefreshSideGameBadges();
    }

    async Task SayThatThereIsNoTournament()
    {
        if (allData.IsTournamentKnown)
        {
            Toast.Plain("home.there_s_no_active_tournament", ToastHold);
            return;
        }

        await Await(HandleTournamentButtonClick());
        ShowEvents();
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

    void RememberSideGameAmountsAsSeen()
    {
        allData.SetChallengesDiceInventoryLastSeen(allData.GetChallengesDiceInventoryForHomeBadge());

        // Before the rows have come, a 0 would make all that the player holds look won in the next match.
        if (allData.GetPrimaryBuildingMinigameForHomeTessik() is not null)
            allData.SetBuildingTessikInventoryLastSeen(allData.GetBuildingTessikInventoryForHomeBadge().Inventory);
    }
}
