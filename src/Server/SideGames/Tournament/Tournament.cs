/*
 * Runs the weekly cup ranking from joining to the client's view of it. Join stores an entry with
 * score 0, Score adds the cups of later matches, and Ranking merges the stored entries with
 * computed rivals. While a round runs, the ranking is worked out anew for each request; once it is
 * finished, State takes it from Settle, which stores the result and pays the prizes on first use.
 * Join also sees to it that a timer waits for the deadline.
 */
namespace Brelta.Server;

/// <summary>A ranking by the cups won since joining.</summary>
public sealed partial class Tournament() : WeeklyEvent<TournamentPlan>("tournament")
{
    /// <summary>
    /// A round with entries but no row in tournament_results counts as unsettled. The start is kept
    /// with each entry so that SettleWhenDue can rebuild the round from the table alone.
    /// </summary>
    public override Schema Tables => new("tournament", """
        CREATE TABLE tournament_entries (
            round TEXT NOT NULL, start INTEGER NOT NULL, user_id TEXT NOT NULL, score INTEGER NOT NULL, reached_at INTEGER NOT NULL,
            PRIMARY KEY (round, user_id));
        CREATE TABLE tournament_results (round TEXT PRIMARY KEY, json TEXT NOT NULL);
        """);

    public JsonObject Snapshot(Account account)
    {
        // FindIndex gives -1 for somebody who isn't listed, so rank 0 means not taking part.
        var rank = Ranking(Round).FindIndex(entrant => entrant.UserId == account.Id) + 1;
        return Merged(Heading(account, isIn: rank > 0), new { tournament_id = Round.Id, user_rank = rank });
    }

    [Call("add_player_to_tournament")]
    object Join(Request request)
    {
        var round = Round;
        var isIn = Db.Any($"SELECT 1 FROM tournament_entries WHERE round = {round.Id} AND user_id = {request.UserId}");
        // Has to come before the insert, since the primary key allows one entry per player and
        // round.
        Admit(request.Account, request.Text("tournamentId"), isIn ? "Already joined" : null);
        Db.Run($"INSERT INTO tournament_entries VALUES ({round.Id}, {round.Start.ToUnixTimeSeconds()}, {request.UserId}, 0, {Now.ToUnixTimeMilliseconds()})");
        // The first entry of a round makes it visible to SettleWhenDue, which found nothing to
        // wait for until then. Later joins leave a pending timer alone.
        SettleWhenDue();
        return new { success = true, tournament_id = round.Id };
    }

    [On]
    void Score(MatchRewarded match)
    {
        // Without an entry the update matches no row, so cups won before joining don't count.
        // Matches without a gain are skipped, which also keeps reached_at at the time of the last
        // real rise, as ties depend on it.
        if (match.Cups > 0 && Round is { IsRunning: true } round)
            Db.Run($"UPDATE tournament_entries SET score = score + {match.Cups}, reached_at = {Now.ToUnixTimeMilliseconds()} WHERE round = {round.Id} AND user_id = {match.Account.Id}");
    }

    [Call("get_tournament_for_client")]
    object State(Request request)
    {
        if (!IsOfferedTo(request.Account))
            return new { success = true, has_any_tournament = false };
        var round = Round;
        // Asking for a finished round can itself trigger the lottery and the payments, if the
        // timer hasn't done so yet.
        var ranking = round.IsFinished ? Settle(round) : Ranking(round);
        var own = ranking.FindIndex(entrant => entrant.UserId == request.UserId);
        return Merged(Announcement(round), new
        {
            success = true,
            has_any_tournament = true,
            tournament_is_active = round.IsRunning,
            in_tournament = own >= 0,
            tournament_id = round.Id,
            start_iso_tehran = Round.InTehran(round.Start),
            deadline_iso_tehran = Round.InTehran(round.Deadline),
            show_iso_tehran = Round.InTehran(round.End),
            logo_url = AddressOf(Plan.logo, request),
            image_url = AddressOf(Plan.banner, request),
            entry_fee = Fee,
            first_player_has_reward = true,
            second_player_has_reward = true,
            third_player_has_reward = true,
            rewards = new { first = InWords(Plan.prizes[0]), second = InWords(Plan.prizes[1]), third = InWords(Plan.prizes[2]), lottery = InWords(Plan.lotteryPrize) },
            certain_rewards_fa = Plan.words.fa.Places(Plan.prizes),
            certain_rewards_en = Plan.words.en.Places(Plan.prizes),
            uncertain_rewards_fa = Plan.words.fa.Lottery(Plan.lotteryWinners, Plan.lotteryPrize),
            uncertain_rewards_en = Plan.words.en.Lottery(Plan.lotteryWinners, Plan.lotteryPrize),
            leaderboard = new { top_players = ranking.Take(Plan.listed).Select(Listed), user_rank = own + 1, user_score = own < 0 ? 0 : ranking[own].Score },
        });
    }

    /// <summary>
    /// The index counts from 0 in the full ranking, because the list is cut only at its end; hence
    /// rank is index + 1.
    /// </summary>
    object Listed(TournamentEntrant entrant, int index)
    {
        var player = Accounts[entrant.UserId].Player;
        return new
        {
            userId = player.UserId,
            player.username,
            display_name = player.playerName,
            score = entrant.Score,
            rank = index + 1,
            is_lottory_selected = entrant.IsDrawn,
            metadata = player,
        };
    }

    object InWords(Goods prize) => new { description_fa = Plan.words.fa.Prize(prize), description_en = Plan.words.en.Prize(prize), itemReward = true, realMoney = 0 };

    /// <summary>The best first.</summary>
    List<TournamentEntrant> Ranking(Round round)
    {
        if (round.IsUpcoming)
            return [];
        // Read in the order of joining, which the stable sort below keeps for entrants equal in
        // both score and time.
        var players = Db.List(
            $"SELECT user_id, score, reached_at FROM tournament_entries WHERE round = {round.Id} ORDER BY rowid",
            row => new TournamentEntrant(row.Text(0), row.Int(1), row.Long(2)));
        // Filtered before Take, so that unsuitable ids don't use up places. With 4 rivals the
        // strengths are 1, 0.75, 0.5 and 0.25; without the cast to double, integer division would
        // make them all 1.
        var rivals = TournamentRivals.InOrderOfStrength(round, Get<MadeUpPlayers>().Ids)
            .Where(id => IsOfferedTo(Accounts[id]) && Accounts[id].Player.level >= Plan.fromLevel).Take(Plan.rivals)
            .Select((id, place) => TournamentRivals.At(round, id, 1 - place / (double)Plan.rivals, Plan.bestRivalScore));
        // Of two entrants with 50 cups, the one who got there earlier is ahead. If the times match
        // too, players stay before rivals, as they are concatenated first.
        return [.. players.Concat(rivals).OrderByDescending(entrant => entrant.Score).ThenBy(entrant => entrant.ReachedAt)];
    }
}
