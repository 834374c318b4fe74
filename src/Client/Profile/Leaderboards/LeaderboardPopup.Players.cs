/*
 * Builds the page of a player board from the server's reply. FetchPlayers looks for the viewer
 * among the rows and returns functions that RankingView calls later to make the podium, the rows
 * and the pinned row. They all read the same reply and ownIndex, so a drawing needs no further
 * request.
 */
namespace Brelta.Client;

// The three boards of players.
public sealed partial class LeaderboardPopup
{
    async Task<RankingView.Page?> FetchPlayers(LeaderboardScope board, PlayerInfo viewer)
    {
        var call = board switch { LeaderboardScope.Weekly => allData.GetWeeklyLeaderboardPlayers(), LeaderboardScope.Monthly => allData.GetMonthlyLeaderboardPlayers(), _ => allData.GetLeaderboardPlayers() };
        if (await call is not { top_players: var top } page)
            return null;
        var ownIndex = top.FindIndex(entry => IsSamePlayer(entry.metadata, viewer));
        // This goes by rank, not by ownIndex. With 100 rows, rank 100 needs no pinned row and rank
        // 101 gets one. So does rank 0, which SetInfo shows as "-"; an unranked clan gets none.
        var isOnPage = page.user_rank > 0 && page.user_rank <= top.Count;
        return new RankingView.Page(top.Count, index => Fill(Step(board, index), index), index => Fill(new(), index), ownIndex, isOnPage ? null : Pinned);

        LeaderboardUser Fill(LeaderboardUser card, int index)
        {
            if (index < top.Count)
                card.SetInfo(top[index].metadata, top[index].rank, top[index].score, setScore: true);
            else
                card.HideInfo();
            // Set after HideInfo, which resets it. An ownIndex of -1 matches no index.
            card.IsOwn = index == ownIndex;
            return card;
        }

        LeaderboardUser Pinned()
        {
            var row = new LeaderboardUser { IsOwn = true };
            row.SetInfo(viewer, page.user_rank, page.user_score, setScore: true);
            return row;
        }
    }

    /// <summary>A step of the podium. On a board with seasons it shows the medal that it will bring.</summary>
    static LeaderboardUser Step(LeaderboardScope board, int index) => board == LeaderboardScope.Global
        ? LeaderboardUser.OnPodium(index + 1)
        : LeaderboardUser.OnPodium(index + 1, new Medal((board == LeaderboardScope.Weekly ? ProfileMedalServerKey.WeeklyLeaderboardGold : ProfileMedalServerKey.MonthlyLeaderboardGold) + index, 84));

    /// <summary>
    /// Ids decide when both records have one; if either lacks it, the usernames are compared
    /// instead.
    /// </summary>
    static bool IsSamePlayer(PlayerInfo one, PlayerInfo other) =>
        string.IsNullOrEmpty(one.UserId) || string.IsNullOrEmpty(other.UserId) ? one.username == other.username : one.UserId == other.UserId;
}
