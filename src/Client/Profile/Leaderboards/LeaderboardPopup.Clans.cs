/*
 * Builds the page of a clan board from the server's reply and the viewer's own clan. FetchClans
 * gets the reply, has ResolveMyClan find the clan to mark, and returns a page whose functions make
 * the cards later, when RankingView draws them. Those functions share ownId, so the podium, the
 * list and the pinned row recognise the own clan by the same test.
 */
namespace Brelta.Client;

// The two boards of clans.
public sealed partial class LeaderboardPopup
{
    async Task<RankingView.Page?> FetchClans(LeaderboardScope board, PlayerInfo viewer)
    {
        var isMonthly = board == LeaderboardScope.ClansMonthly;
        // Null means that the fetch failed: the popup then caches nothing and offers a retry.
        if (await (isMonthly ? allData.GetClansLeaderboard(showLoading: false) : allData.GetClansOverallLeaderboard(showLoading: false)) is not { top_clans: var top } page)
            return null;
        var clan = await ResolveMyClan(viewer);
        var ownId = clan?.Id;
        var ownIndex = ownId is null ? -1 : top.FindIndex(entry => entry.group_id == ownId);
        var own = new ClanLeaderboardEntry
        {
            group_id = ownId,
            rank = page.user_clan_rank,
            score = page.user_clan_score,
            clan_name = viewer.clan_name,
            clan_avatar = viewer.clan_avatar,
            metadata = Wire.TryParse(clan?.Metadata),
        };
        // The own clan is pinned for a rank beyond the page. With 50 clans, rank 51 is pinned,
        // rank 50 is in the list already, and rank 0 is no rank at all.
        return new RankingView.Page(top.Count, Step, index => Fill(new(), top[index]), ownIndex, ownId is not null && own.rank > top.Count ? () => Fill(new(), own) : null);

        ClanLeaderboardRow Step(int index)
        {
            // With two clans, index 2 gives a null entry, and Fill leaves that step blank under
            // its medal.
            var step = Fill(new ClanLeaderboardRow(index + 1), top.ElementAtOrDefault(index));
            step.Add(new Image((isMonthly ? LocalizationManager.UiMedalMonthlyClanKeys : LeaderboardUser.Medals)[index]) { Floats = true, Place = LeaderboardUser.MarkPlace });
            return step;
        }

        ClanLeaderboardRow Fill(ClanLeaderboardRow row, ClanLeaderboardEntry? entry)
        {
            if (entry is null)
                row.HideInfo();
            else
                row.SetInfo(entry, allData, isMyClan: ownId is not null && entry.group_id == ownId, showTrophies: isMonthly);
            return row;
        }
    }

    /// <summary>
    /// An InvalidOperationException costs no more than the mark and the pinned row, as the board is
    /// still shown without an own clan. Other exceptions reach LoadLeaderboardAsync and fail the
    /// load.
    /// </summary>
    async Task<ClanGroup?> ResolveMyClan(PlayerInfo viewer)
    {
        try
        {
            return string.IsNullOrEmpty(viewer.clan_name) ? null : allData.GetCurrentGroup ?? await allData.GetUserGroup();
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(LeaderboardPopup), error.Message);
            return null;
        }
    }
}
