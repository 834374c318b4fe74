/*
 * Fills a profile's event sections from a snapshot of the side games. ApplyEventStatsSnapshotToUI
 * hides the five sections, lets one Apply method per game show its own again, and shows the whole
 * column only if a section is left in sight. An Apply method skips a game that is missing or not
 * active, and hands on null as progress for a player who takes no part.
 * CreateBotSnapshotBasedOnActivity turns a viewer's snapshot into one that fits a bot.
 */
namespace Brelta.Client;

/// <summary>A profile's sections for the side games. Only those show whose event runs, in the viewer's region.</summary>
public sealed class ProfileEvents : Column
{
    public readonly ProfileEventSection tournamentObject = new("trophy", "profile.event_tournament"), puzzleObject = new("puzzle", "profile.event_puzzle"),
        challengeObject = new("bullseye", "profile.event_challenges"), buildingObject = new("crane", "profile.event_building"), iranTourismObject = new("luggage", "profile.event_tourism");

    readonly AllData allData = ServiceLocator.Get<AllData>();

    public ProfileEvents()
    {
        Gap = 12;
        Active = false;
        Add(new ProfileHeading("profile.events"), tournamentObject, puzzleObject, challengeObject, buildingObject, iranTourismObject);
    }

    /// <summary>
    /// A null or blank id matches nothing, not even another null, so two missing ids don't pass for
    /// the same event. Otherwise case and outer spaces don't count: " A7" matches "a7 ".
    /// </summary>
    public static bool SnapshotIdsMatch(string? a, string? b) =>
        !string.IsNullOrWhiteSpace(a) && string.Equals(a.Trim(), b?.Trim(), StringComparison.OrdinalIgnoreCase);

    /// <summary>A bot sees the events that the viewer sees, and takes part in none. It uses up the viewer's snapshot.</summary>
    public static ProfilePopupMinigameSnapshot CreateBotSnapshotBasedOnActivity(ProfilePopupMinigameSnapshot viewers)
    {
        // Only in_event is cleared, in the very object passed in. is_active stays, so the same
        // sections show, with the text for a player who isn't a member.
        viewers.tournament?.in_event = false;
        foreach (var part in new ActivePlayerMinigameSnapshotGame?[] { viewers.puzzle, viewers.challenge, viewers.building, viewers.irantourism })
            part?.in_event = false;
        return viewers;
    }

    /// <param name="isOwn">The device may then know more than the snapshot.</param>
    public void ApplyEventStatsSnapshotToUI(ProfilePopupMinigameSnapshot? snapshot, bool isOwn)
    {
        // The Apply methods only switch sections on, so without this step a section from an
        // earlier snapshot would stay.
        ResetEventStatsSectionsForNextOpen();
        ApplyChallenge(snapshot?.challenge);
        ApplyBuilding(snapshot?.building);
        if (!LocalizationManager.IsForeign)
        {
            ApplyTournament(snapshot?.tournament);
            ApplyPuzzle(snapshot?.puzzle);
            ApplyIranTourism(snapshot?.irantourism, isOwn);
        }
        // Has to follow the Apply calls. The heading is no ProfileEventSection, so it can't keep
        // an empty column in sight.
        Active = Children.OfType<ProfileEventSection>().Any(section => section.Active);
    }

    void ResetEventStatsSectionsForNextOpen() =>
        tournamentObject.Active = puzzleObject.Active = challengeObject.Active = buildingObject.Active = iranTourismObject.Active = false;

    void ApplyTournament(ActivePlayerMinigameSnapshotTournament? contest)
    {
        if (contest is not { is_active: true })
            return;
        var place = contest.user_rank == 1 ? LocalizationManager.Get("profile.1st_place") : LocalizationManager.GetFormatted("profile.rank", contest.user_rank ?? 0);
        tournamentObject.Show(contest.title, contest.in_event ? place : null);
    }

    void ApplyPuzzle(ActivePlayerMinigameSnapshotPuzzle? picture)
    {
        if (picture is { is_active: true })
            Show(puzzleObject, picture, LocalizationManager.GetFormatted("profile.pieces", picture.pieces_have, picture.pieces_total));
    }

    void ApplyChallenge(ActivePlayerMinigameSnapshotChallenge? path)
    {
        if (path is not { is_active: true })
            return;
        // Has to come before Show, which reads the title from the same object.
        EnrichSnapshotTitlesForRegion(path, path.challenge_id, allData.ChallengesMinigameRowsForUi, row => row.MinigameId);
        Show(challengeObject, path, LocalizationManager.GetFormatted("profile.houses", path.position ?? 0, path.tiles_total ?? 0));
    }

    void ApplyBuilding(ActivePlayerMinigameSnapshotBuilding? tower)
    {
        if (tower is not { is_active: true })
            return;
        EnrichSnapshotTitlesForRegion(tower, tower.building_id, allData.BuildingMinigameRowsForUi, row => row.MinigameId);
        Show(buildingObject, tower, LocalizationManager.GetFormatted("profile.floors", tower.floors_built ?? 0, tower.floors_total ?? 0));
    }

    void ApplyIranTourism(ActivePlayerMinigameSnapshotIranTourism? tour, bool isOwn)
    {
        if (tour is { is_active: true })
            Show(iranTourismObject, tour, TourProgress(tour, isOwn));
    }

    static void Show(ProfileEventSection section, ActivePlayerMinigameSnapshotGame part, string progress) => section.Show(part.LocalizedTitle, part.in_event ? progress : null);

    /// <summary>Abroad only the English title counts, and a snapshot may lack it.</summary>
    static void EnrichSnapshotTitlesForRegion<T>(ActivePlayerMinigameSnapshotGame part, string? id, IReadOnlyList<T> rows, Func<T, int> numberOf) where T : MinigameData
    {
        if (!LocalizationManager.IsForeign || !string.IsNullOrWhiteSpace(part.title_en))
            return;
        // The id may be a row's own id or its number: "7" finds the row whose number is 7. If no
        // row fits, the first active row with an English title lends its own.
        var known = rows.FirstOrDefault(row => SnapshotIdsMatch(id, row.GetId()) || SnapshotIdsMatch(id, $"{numberOf(row)}"))
            ?? rows.FirstOrDefault(row => row.is_active && !string.IsNullOrWhiteSpace(row.title_en));
        part.title_en = known?.title_en;
    }

    /// <summary>
    /// Takes the first source that holds: the snapshot's cities if both counts are there and the
    /// total is at least 1, then the cached counts if the profile is the viewer's own, and last the
    /// stamps. With 3 completed cities and a total of 0, the first source is passed over.
    /// </summary>
    string TourProgress(ActivePlayerMinigameSnapshotIranTourism tour, bool isOwn) =>
        tour is { completed_cities: { } completed, total_cities: >= 1 and var all } ? Cities(completed, all)
        : isOwn && allData.TryGetIranTourismCityCountsFromCache(tour.irantourism_id, out var achieved, out var total) ? Cities(achieved, total)
        : LocalizationManager.GetFormatted("profile.tickets", tour.total_revealed_stamps ?? 0, tour.total_required_stamps ?? 0);

    /// <summary>
    /// Keeps the count at 0 or more and the total at 1 or more, so -1 of 0 reads as 0 of 1.
    /// </summary>
    static string Cities(int achieved, int total) => LocalizationManager.GetFormatted("profile.cities", Math.Max(0, achieved), Math.Max(1, total));
}
