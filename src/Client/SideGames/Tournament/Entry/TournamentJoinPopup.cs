/*
 * Shows a tournament's prizes and entry fee and lets the player join. Enter sends the request;
 * Welcome follows a success by fetching the tournament again and opening its ranking, while
 * ShowFailure turns the server's error into a message.
 */
namespace Brelta.Client;

public sealed class TournamentJoinPopup : EventJoinPopup<TournamentClientResponse>
{
    readonly PrizeLine certainRewardsContainer = new("tournament.certain_prizes", "gold-medal");
    readonly PrizeLine uncertainRewardsContainer = new("tournament.lottery_prizes", "clover");

    public TournamentJoinPopup() : this(new Column { Gap = 20 }) { }

    /// <summary>
    /// The column is passed in so that the same instance can go to the base constructor and be
    /// filled here. The prize lines exist by then, because field initializers run before the base
    /// constructor.
    /// </summary>
    TournamentJoinPopup(Column prizes)
        : base(TournamentEntry.Title, TournamentEntry.Color, TournamentEntry.Logo, prizes, "tournament.tournament_ends", "tournament.join_tournament") =>
        prizes.Add(certainRewardsContainer, uncertainRewardsContainer);

    /// <summary>
    /// The first match wins and case counts. A shortage is tested before the other texts, and
    /// "ended" or "deadline" before "not started". An error that matches nothing is shown as it
    /// came.
    /// </summary>
    public static string GetTournamentJoinErrorMessage(string? error) =>
        string.IsNullOrEmpty(error) ? LocalizationManager.Get("tournament.couldn_t_join_tournament")
        : MinigameJoinEntryUtils.ShortageMessage(error) is { } shortage ? shortage
        : error.Contains("Already joined") ? LocalizationManager.Get("tournament.ve_already_signed_up_this")
        : error.Contains("ended") || error.Contains("deadline") ? LocalizationManager.Get("tournament.tournament_deadline_has_passed")
        : error.Contains("not started") ? LocalizationManager.Get("tournament.tournament_hasn_t_started_yet")
        : error;

    public static Task ShowTournamentJoinFailureAsync(string? error) => MinigameJoinEntryUtils.ShowFailure(error, GetTournamentJoinErrorMessage(error));

    protected override PuzzleEntryCost? CostOf(TournamentClientResponse record) => record.entry_fee;

    protected override void Show(TournamentClientResponse record)
    {
        base.Show(record);
        DisplayRewards(record);
    }

    void DisplayRewards(TournamentClientResponse record)
    {
        // The rewards object only decides whether prizes are shown; the words come from the
        // record's localized texts.
        if (record.rewards is null)
            return;
        certainRewardsContainer.Show(record.LocalizedCertainRewards);
        uncertainRewardsContainer.Show(record.LocalizedUncertainRewards);
    }

    protected override async Task<MinigameEnterResponse?> Enter(TournamentClientResponse record) => await Data.JoinTournament(record.tournament_id ?? "");

    protected override async Task ShowFailure(string? error)
    {
        // The message is awaited first, so the popup doesn't make way before the player has been
        // told why.
        await ShowTournamentJoinFailureAsync(error);
        if (IsOver(error))
            await MakeWay();
    }

    protected override async Task<bool> HasJoined() => await Data.GetTournamentForClient(showLoading: false) is { in_tournament: true };

    protected override Task OpenByState() => TournamentEntry.OpenByState();

    protected override async Task Welcome(TournamentClientResponse record)
    {
        AnalyticsManager.Instance?.LogMinigameJoin("tournament");
        // The record in hand dates from before the joining, so the ranking is given a newly
        // fetched one.
        var joined = await Data.GetTournamentForClient();
        ClosePopup();
        await TournamentEntry.OpenRanking(joined, isHistory: false);
    }

    sealed class PrizeLine : Column
    {
        readonly TextPrefab words = new(fontSize: 34) { Grow = 1, Wrap = true, Weight = Weight.Bold };

        public PrizeLine(string title, string picture)
        {
            // The line starts hidden, and Show hides it again for an empty text, so no title
            // stands without a prize.
            Active = false;
            Add(new TitledPane(title, new Row { Gap = 28, Padding = new Edges(20, 0), Children = [new Image(picture) { Width = 110, Height = 110 }, words] }));
        }

        public void Show(string prizes)
        {
            words.SetText(prizes);
            Active = prizes != "";
        }
    }
}
