namespace Brelta.Server;

// The end of a round. Its stored result is the mark that the prizes have been paid.
public sealed partial class Tournament
{
    const int PrizeNotice = 300;

    ServerTimer? settling;

    [On]
    void CatchUp(ServerStarted started) => SettleWhenDue();

    /// <summary>Settles the rounds that have ended, however long ago, and waits for the one that runs.</summary>
    void SettleWhenDue()
    {
        var open = Db.List(
            $"SELECT DISTINCT round, start FROM tournament_entries WHERE round NOT IN (SELECT round FROM tournament_results) ORDER BY start",
            row => new Round(row.Text(0), DateTimeOffset.FromUnixTimeSeconds(row.Long(1)), Now));
        foreach (var round in open.Where(round => round.IsFinished))
            Settle(round);
        if (settling is not { IsPending: true } && open.Find(round => !round.IsFinished) is { } running)
            settling = Server.At(running.Deadline, SettleWhenDue);
    }

    /// <summary>The final ranking. The first to ask for it has the lottery drawn and the prizes paid.</summary>
    List<TournamentEntrant> Settle(Round round)
    {
        if (Db.One<List<TournamentEntrant>>($"SELECT json FROM tournament_results WHERE round = {round.Id}") is { } settled)
            return settled;
        var ranking = Ranking(round);
        int[] rest = [.. Enumerable.Range(0, ranking.Count).Skip(Plan.prizes.Length)];
        Random.Shuffle(rest);
        foreach (var index in rest.Take(Plan.lotteryWinners))
            ranking[index] = ranking[index] with { IsDrawn = true };
        foreach (var (index, entrant) in ranking.Index())
        {
            if ((entrant.IsDrawn ? Plan.lotteryPrize : Plan.prizes.ElementAtOrDefault(index)) is { } prize)
                Pay(Accounts[entrant.UserId], index + 1, prize);
        }

        Db.Run($"INSERT INTO tournament_results VALUES ({round.Id}, {ranking})");
        return ranking;
    }

    void Pay(Account winner, int rank, Goods prize)
    {
        if (rank == 1)
            AwardBadge(winner, "tournament_first_place");
        if (Get<MadeUpPlayers>().Contains(winner.Id))
            return;
        Get<Grants>().Give(winner, "tournament_prize", prize);
        var title = (string?)Plan.wire[winner.IsForeign ? "title_en" : "title_fa"];
        var message = Plan.words.For(winner).Congratulation(title, rank, prize);
        Notices.Send(winner.Id, PrizeNotice, "tournament_reward", new { message, title, rank, tournament_title = title, rewards = InWords(prize) });
    }
}
