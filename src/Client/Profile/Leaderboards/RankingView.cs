using System.Numerics;

namespace Brelta.Client;

/// <summary>A page of a leaderboard, of players or of clans: the podium pops in, the rows slide in, and the viewer's own is never out of sight.</summary>
public sealed class RankingView : Column
{
    public const int PodiumPlaces = 3;
    const double TopScaleDuration = 0.2, MoveDuration = 0.2, TopSpawnDelay = 0.08, SpawnDelay = 0.06, ScrollDuration = 0.4;
    const int LastPausingRow = 9, RowBeforePinned = 4;

    /// <param name="Step">Makes the podium's card of an index, a blank one beyond the count.</param>
    /// <param name="OwnIndex">Below 0 when the viewer is not on the page.</param>
    /// <param name="Pinned">Makes the viewer's row for below the list, if there is to be one.</param>
    public sealed record Page(int Count, Func<int, Card> Step, Func<int, Card> Row, int OwnIndex, Func<Card>? Pinned);

    public readonly Row topPlaces = new() { Gap = 20, Across = Align.End, Padding = new Edges(24, 14, 24, 4) };
    public readonly Column contentHolder = new() { Gap = 16 };
    public readonly ScrollView scrollRect = new() { Grow = 1, Padding = new Edges(24, 12, 24, 28) };
    public readonly Column myLeaderboardPlace = new() { Padding = new Edges(24, 4, 24, 8), Active = false };
    readonly EmptyState empty = new("trophy", "leaderboard.empty") { Active = false };
    Routine? drawing;

    public RankingView()
    {
        Grow = 1;
        Gap = 12;
        scrollRect.Add(contentHolder);
        Add(topPlaces, empty, scrollRect, myLeaderboardPlace);
    }

    /// <summary>Empties the list, and ends a drawing that is under way.</summary>
    public void Clear()
    {
        drawing?.Stop();
        topPlaces.DestroyChildren();
        contentHolder.DestroyChildren();
        myLeaderboardPlace.DestroyChildren();
        myLeaderboardPlace.Active = empty.Active = false;
        scrollRect.JumpTo(0);
    }

    /// <param name="onFailure">Runs when an entry can't be shown.</param>
    public void SetLeaderBoardData(Page page, Action onFailure)
    {
        Clear();
        empty.Active = page.Count == 0;
        drawing = Run(async routine =>
        {
            try
            {
                await SetLeaderBoardDataInternal(routine, page);
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                Log.Warning(nameof(LeaderboardPopup), $"LeaderboardPopup SetLeaderBoardData failed: {error.Message}");
                onFailure();
            }
        });
    }

    async Task SetLeaderBoardDataInternal(Routine routine, Page page)
    {
        Card[] steps = [.. Enumerable.Range(0, PodiumPlaces).Select(page.Step)];
        topPlaces.Add(steps[1], steps[0], steps[2]);
        Array.ForEach(steps, step => step.Scale = Vector2.Zero);
        foreach (var step in steps)
        {
            _ = step.ScaleTo(1, TopScaleDuration);
            await routine.Seconds(TopSpawnDelay);
        }

        for (var index = PodiumPlaces; index < page.Count; index++)
        {
            SlideIn(contentHolder, page.Row(index));
            if (index <= LastPausingRow)
                await routine.Seconds(SpawnDelay);
            if (index == RowBeforePinned)
                HandleMyLeaderboardPlacement(page);
        }
        HandleMyLeaderboardPlacement(page);
        if (page.OwnIndex >= PodiumPlaces)
            scrollRect.BringToMiddle(contentHolder.Children[page.OwnIndex - PodiumPlaces], ScrollDuration);
    }

    void HandleMyLeaderboardPlacement(Page page)
    {
        if (myLeaderboardPlace.Active || page is not { Count: > 0, Pinned: { } make })
            return;
        myLeaderboardPlace.Active = true;
        SlideIn(myLeaderboardPlace, make());
    }

    static void SlideIn(Node list, Card row)
    {
        list.Add(row).Offset = new Vector2(5000, 0);
        row.MoveTo(default, MoveDuration);
    }
}
