/*
 * Lets the player choose among the boards, and loads, caches and draws the chosen one. A change of
 * tab or scope leads to RequestLeaderboardLoad, which draws from the cache or starts
 * LoadLeaderboardAsync. That calls Fetch, which gets the page from FetchClans or FetchPlayers and
 * the prizes for the season strip, and then comes back to RequestLeaderboardLoad to draw.
 * RequestedScope is worked out from the toggles at each use, so it can change while a load is
 * waiting.
 */
namespace Brelta.Client;

/// <summary>The five leaderboards. Each is fetched when it is first chosen, and kept with its prizes for as long as the popup is open.</summary>
public sealed partial class LeaderboardPopup : Popup
{
    const int PlayersTab = 0, ClansTab = 1;

    /// <summary>In the order of their toggles.</summary>
    enum LeaderboardScope { Global, Weekly, Monthly, ClansOverall, ClansMonthly }

    /// <summary>
    /// Info is null for the two overall boards, which have no season.
    /// </summary>
    sealed record Fetched(RankingView.Page Page, LeaderboardInfoResponse? Info);

    public readonly Segments mainTabs = new("leaderboard.players", "leaderboard.clans");
    public readonly Segments playerScopes = new("leaderboard.overall", "leaderboard.weekly", "leaderboard.monthly") { Height = 80 };
    public readonly Segments clanScopes = new("leaderboard.overall", "leaderboard.monthly") { Height = 80, Active = false };
    public readonly SeasonStrip season = new();
    public readonly RankingView ranking = new();
    public readonly Button joinClanButton = new("leaderboard.join_clan", Tone.Green, "shield");

    readonly LevelLock clansLock = new();
    readonly Column joinClanFooter = new() { Padding = new Edges(24, 0), Active = false };
    readonly AllData allData = ServiceLocator.Get<AllData>();
    /// <summary>
    /// Holds successful loads only; a page that fails to draw is taken out again.
    /// </summary>
    readonly Dictionary<LeaderboardScope, Fetched> cache = [];
    bool isLoading;

    public LeaderboardPopup()
    {
        mainTabs.Changed = OnMainTabChanged;
        mainTabs.Add(clansLock);
        playerScopes.Changed = clanScopes.Changed = _ => RequestLeaderboardLoad();
        joinClanButton.PressedAsync = () => ClientCoordinator.Instance?.OpenPopup<AllGroupsPopup>() ?? Task.CompletedTask;
        joinClanFooter.Add(joinClanButton);
        var choices = new Column { Gap = 14, Padding = new Edges(24, 0), Layer = 1, Children = [mainTabs, playerScopes, clanScopes, season] };
        var sheet = new Sheet("leaderboard.title", Look.DarkGold) { Width = 1000, Height = 1780, Gap = 12, Padding = new Edges(12, 156, 12, 28), Children = [choices, ranking, joinClanFooter] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// Relies on the enum's order: ClansOverall is 3, so the second clan toggle gives 3 + 1,
    /// ClansMonthly.
    /// </summary>
    LeaderboardScope RequestedScope => mainTabs.Selected == ClansTab ? LeaderboardScope.ClansOverall + clanScopes.Selected : LeaderboardScope.Global + playerScopes.Selected;

    int Level => allData.thisPlayer?.level ?? 0;

    static int LevelForClans => ServiceLocator.Get<StaticData>().groupMinRequieredLevel;

    public override void OnOpen()
    {
        base.OnOpen();
        clansLock.Compare(Level, LevelForClans);
        RequestLeaderboardLoad();
    }

    protected override Task CatchUp()
    {
        clansLock.Compare(Level, LevelForClans);
        return Task.CompletedTask;
    }

    /// <summary>
    /// OnDisabled must undo this, or the event would go on calling a disabled popup.
    /// </summary>
    protected override void OnEnabled() => allData.Clans.GroupChanged += OfferClans;

    protected override void OnDisabled() => allData.Clans.GroupChanged -= OfferClans;

    void OnMainTabChanged(int tab)
    {
        // A player below the level is sent back to the players' tab, and this call ends before it
        // touches the scopes or requests a board.
        if (tab == ClansTab && !LevelLock.Check(LevelForClans))
        {
            mainTabs.Selected = PlayersTab;
            return;
        }
        // The players' tab starts at overall again after a switch, while the clans' scope keeps
        // its choice.
        playerScopes.Selected = 0;
        playerScopes.Active = tab == PlayersTab;
        clanScopes.Active = tab == ClansTab;
        OfferClans();
        RequestLeaderboardLoad();
    }

    void OfferClans() => joinClanFooter.Active = mainTabs.Selected == ClansTab && allData.GetCurrentGroup is null;

    void RequestLeaderboardLoad()
    {
        var fetched = cache.GetValueOrDefault(RequestedScope);
        // Without a cached board this passes null, which hides the strip of the board shown
        // before.
        season.DisplayRewards(fetched?.Info);
        if (fetched is not null)
        {
            ranking.SetLeaderBoardData(fetched.Page, onFailure: () =>
            {
                // Without this, the retry would find the same page in the cache and draw it again
                // instead of fetching a new one.
                cache.Remove(RequestedScope);
                OfferRetry();
            });
            return;
        }
        ranking.Clear();
        // A load under way looks at RequestedScope when it ends, so a second one isn't needed.
        if (!isLoading)
            Run(LoadLeaderboardAsync);
    }

    /// <summary>One load at a time. What the player has chosen meanwhile comes next.</summary>
    async Task LoadLeaderboardAsync()
    {
        // Kept in a local because the player may choose another board during the wait, and the
        // result must be cached under the one that was fetched.
        var board = RequestedScope;
        isLoading = true;
        try
        {
            if (await Await(LoadingSource.Daily, () => Fetch(board)) is { } fetched)
                cache[board] = fetched;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(LeaderboardPopup), $"Failed to fetch {board} leaderboard: {error.Message}");
        }
        finally
        {
            // Must come before the call below, which would otherwise start no load.
            isLoading = false;
        }
        // If Monthly is chosen while Weekly loads, Weekly is cached and the load of Monthly starts
        // here. If the board chosen meanwhile was cached, it has been drawn already, and drawing
        // it again would restart its animation.
        if (!cache.ContainsKey(board))
            OfferRetry();
        else if (board == RequestedScope || !cache.ContainsKey(RequestedScope))
            RequestLeaderboardLoad();
    }

    /// <summary>
    /// The retry loads whichever board is chosen when it is pressed, not necessarily the one that
    /// failed.
    /// </summary>
    void OfferRetry() => ErrorPopup_Connection.ShowConnectionErrorAndRetry(() => this.Live()?.RequestLeaderboardLoad());

    async Task<Fetched?> Fetch(LeaderboardScope board)
    {
        if (await allData.GetThisPlayerData() is not { } viewer)
            return null;
        // Relies on the clan boards standing last in the enum.
        if (await (board >= LeaderboardScope.ClansOverall ? FetchClans(board, viewer) : FetchPlayers(board, viewer)) is not { } page)
            return null;
        var infoType = board switch { LeaderboardScope.Weekly => "weekly", LeaderboardScope.Monthly => "monthly", LeaderboardScope.ClansMonthly => "clans_monthly", _ => null };
        // A null info still gives a board, just without the strip; an exception here fails the
        // whole load, page included.
        return new Fetched(page, infoType is null ? null : await allData.GetLeaderboardInfo(infoType, showLoading: false));
    }
}
