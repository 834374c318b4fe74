namespace Brelta.Client;

// The tickets and stamps of the Tourism game.
public sealed partial class AllData
{
    public static bool IsIranTourismDestinationAchieved(IranTourismCityStampData? city) =>
        city is not null && (city.city_achieved || city.revealed_stamps >= Math.Max(1, city.required_stamps));

    // AWAITS side-games: of the cached row with this id.
    public int GetIranTourismAchievedCityCount(IranTourismMinigameData? row) =>
        (row ?? QueueRowOf(cachedIranTourismMinigames))?.city_stamps?.Count(IsIranTourismDestinationAchieved) ?? 0;

    // AWAITS side-games: the destinations' tickets and the queue count too.
    public int GetIranTourismPendingStampsForHomeBadge() =>
        QueueRowOf(cachedIranTourismMinigames) is { has_entered: true } row ? Math.Max(0, row.total_pending_tickets) : 0;

    public bool IsInActiveEnteredIranTourismMinigame() =>
        cachedIranTourismMinigames?.Exists(row => row is { is_active: true, has_entered: true, is_finished: false }) == true;

    // AWAITS side-games: the player has visited this place in the present match.
    public bool HasIranTourismMatchVisitEvidenceForBoardTile(int tourismCityTileId) => false;

    // AWAITS side-games: whether the place is one to which the event leads.
    public bool TryGetIranTourismCityForBoardTile(int tourismCityTileId) => false;

    // AWAITS side-games: the tickets join those that wait to be placed.
    public (bool Granted, int Count) ApplyIranTourismFromRewardPayload(RewardAndCosts? reward, string? rewardSourceKey = null)
    {
        if (reward is not { irantourism_granted_stamp_count: > 0 and var count })
            return (false, 0);
        AnalyticsManager.Instance?.LogIranTourismTicketReceived(string.IsNullOrEmpty(rewardSourceKey) ? "other" : rewardSourceKey, count);
        return (true, count);
    }

    public void ClearPendingIranTourismReturnGrantForMatchExit() => pendingIranTourismReturnGrantTicketCount = 0;

    // AWAITS side-games: the destinations' achieved flags are brought up to date, and the queue of tickets is rebuilt.
    void ApplyIranTourismMinigamesPayload(List<IranTourismMinigameData> rows) => (cachedIranTourismMinigames, HaveActiveIranTourism) = (rows, rows.Count > 0);

    // AWAITS side-games: the landing reaches the row, and a won ticket its banner.
    partial void ApplyIranTourismFeedback(MinigameMatchFeedbackWire feedback, IranTourismMatchLandReportResponse landing, bool allowUi);

    // AWAITS side-games: the tickets are queued, and added to pendingIranTourismReturnGrantTicketCount.
    partial void ApplyEndGameIranTourismRewards(GameRewards rewards);
}
