/*
 * Fills the podium, the scrolling list and the pinned own place from one leaderboard.
 * SetLeaderBoardData goes through them in turn: it removes the old rows, then shows either the
 * empty notice or the podium followed by the list, scrolls to the player's row and last decides on
 * the pinned place. Players on the podium and in the list go through Fill, which also attaches
 * their prizes. tournamentData has to be set before, because the prizes and the text of the empty
 * notice are read from it.
 */
using System.Numerics;

namespace Brelta.Client;

// The podium, the list and the player's own place, which arrive one after the other.
public sealed partial class TournamentLeaderboardPopup
{
    const double TopScaleDuration = 0.2, MoveDuration = 0.2, TopSpawnDelay = 0.08, SpawnDelay = 0.06, ScrollDuration = 0.4;
    /// <summary>
    /// A zero-based index into the whole ranking, podium included: rows 3 to 9 wait 0.06 s each,
    /// about 0.42 s together, and longer lists add the rest without a pause.
    /// </summary>
    const int LastPacedRow = 9;
    const float SlideDistance = 5000;

    public readonly IReadOnlyList<LeaderboardUser> topPlaces = [.. Enumerable.Range(1, 3).Select(LeaderboardUser.OnPodium)];
    public readonly Column contentHolder = new() { Gap = 14 };
    public readonly ScrollView scrollRect = new() { Grow = 1, Padding = new Edges(14, 14) };

    /// <summary>Pinned under the list, for a player who is not on it.</summary>
    public readonly LeaderboardUser myLeaderboardPlace = new() { IsOwn = true, Active = false };

    readonly EmptyState nobody = new("trophy", key: null) { Active = false };

    Row MakePodium()
    {
        scrollRect.Add(new Column { Children = [contentHolder, nobody] });
        // Scaled to nothing until ShowPodium lets them grow one by one.
        foreach (var place in topPlaces)
            place.Scale = Vector2.Zero;
        // Second, first, third from the start, as on a real podium. topPlaces itself stays in
        // order of rank, so that index + 1 is the rank elsewhere.
        return new Row { Gap = 16, Across = Align.End, Padding = new Edges(14, 20, 14, 0), Children = [topPlaces[1], topPlaces[0], topPlaces[2]] };
    }

    async Task SetLeaderBoardData(TournamentLeaderboard? data, bool isFinished)
    {
        // Awaited before anything is cleared, so that an earlier ranking stays visible meanwhile.
        var me = await Await(ServiceLocator.Get<AllData>().GetThisPlayerData());
        contentHolder.DestroyChildren();
        myLeaderboardPlace.Active = false;
        // True for missing data, a missing list and an empty one alike.
        nobody.Active = data?.top_players is not { Count: > 0 };
        // Whoever takes part is somebody: then it is the ranking that is missing.
        nobody.Text.SetLocalizedText(tournamentData is { success: true, in_tournament: false } ? "tournament.nobody_yet" : "common.connection_error_please_try_again");
        if (data?.top_players is not { Count: > 0 } players)
        {
            HideTopPlaces();
            return;
        }

        await ShowPodium(players, me, isFinished);
        // Null for a player on the podium, too: then nothing scrolls, and the pinned place stays
        // hidden because the player is among the ranked.
        if (await ShowList(players, me) is { } own)
            MoveToTarget(own);
        HandleMyLeaderboardPlacement(players, me, data.user_rank, data.user_score);
    }

    void HandleMyLeaderboardPlacement(List<TournamentLeaderboardPlayer> players, PlayerInfo? me, int myRank, int myScore)
    {
        // Pinned only with a positive rank and no row of their own: rank 57 under a list of 50
        // shows it, rank 12 in that list does not.
        myLeaderboardPlace.Active = me is not null && myRank > 0 && !players.Exists(player => IsOwn(player, me));
        if (myLeaderboardPlace.Active)
            myLeaderboardPlace.SetInfo(me!, myRank, myScore, setScore: true);
    }

    void HideTopPlaces()
    {
        foreach (var place in topPlaces)
            place.HideInfo();
    }

    async Task ShowPodium(List<TournamentLeaderboardPlayer> players, PlayerInfo? me, bool isFinished)
    {
        // All are filled before the first is seen, or the podium would grow under the player's eyes.
        foreach (var (index, place) in topPlaces.Index())
        {
            if (index < players.Count)
                Fill(place, players[index], me);
            else
                place.HideInfo();
            // Null also takes away the caption of an earlier filling. With two players, the third
            // place gets none even if its rank has a prize.
            place.Caption = isFinished && index < players.Count && RankHasDeterministicReward(index + 1) ? "tournament.guaranteed_prize_winner" : null;
        }

        foreach (var place in topPlaces)
        {
            // Not awaited, so the movements overlap: they start at about 0, 0.08 and 0.16 s, and
            // the method returns at 0.24 s while the third still grows.
            _ = place.ScaleTo(1, TopScaleDuration);
            await Seconds(TopSpawnDelay);
        }
    }

    /// <summary>Gives the player's own row, where it is among them.</summary>
    async Task<LeaderboardUser?> ShowList(List<TournamentLeaderboardPlayer> players, PlayerInfo? me)
    {
        LeaderboardUser? own = null;
        // Numbered before the skip, so the first row here has index 3 and LastPacedRow counts from
        // the top of the ranking.
        foreach (var (index, player) in players.Index().Skip(topPlaces.Count))
        {
            var row = contentHolder.Add(new LeaderboardUser { Offset = new(SlideDistance, 0) });
            Fill(row, player, me);
            own = row.IsOwn ? row : own;
            _ = row.MoveTo(Vector2.Zero, MoveDuration);
            if (index <= LastPacedRow)
                await Seconds(SpawnDelay);
        }

        return own;
    }

    void Fill(LeaderboardUser row, TournamentLeaderboardPlayer player, PlayerInfo? me)
    {
        row.IsOwn = IsOwn(player, me);
        row.SetInfo(player.metadata, player.rank, player.score, setScore: true);
        row.SetLottorySelected(player.is_lottory_selected);
        ApplyPlayerRowReward(row, player.rank, player.is_lottory_selected);
    }

    /// <summary>
    /// The ids decide only if both sides have one; if either is empty, the user names are compared
    /// instead.
    /// </summary>
    static bool IsOwn(TournamentLeaderboardPlayer player, PlayerInfo? me) => me is not null
        && (string.IsNullOrEmpty(me.UserId) || string.IsNullOrEmpty(player.metadata.UserId) ? me.username == player.metadata.username : me.UserId == player.metadata.UserId);

    void MoveToTarget(LeaderboardUser row)
    {
        // Signed distance of the row from the middle of the view: in a view 800 high, a centre at
        // 1000 gives 600 and scrolls on, one at 300 gives -100 and scrolls back.
        var belowMiddle = scrollRect.FromScreen(row.ScreenRect.Center).Y - scrollRect.Size.Y / 2;
        scrollRect.ScrollTo(scrollRect.Position + belowMiddle, ScrollDuration, Ease.InOutQuad);
    }
}
