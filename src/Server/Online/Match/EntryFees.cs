namespace Brelta.Server;

/// <summary>
/// The fees of those whose place is still open. Matches live in memory, so this is what is left of them when the server
/// stops, and it is paid back at the next start.
/// </summary>
sealed class EntryFees : Feature
{
    public override Schema Tables => new("entry_fees",
        "CREATE TABLE entry_fees (match_id TEXT NOT NULL, user_id TEXT NOT NULL, fee INTEGER NOT NULL, PRIMARY KEY (match_id, user_id))");

    /// <summary>
    /// Takes the fee from all of the match's people, or from none. Since their search began, one may have spent the coins or
    /// been banned.
    /// </summary>
    public bool TryTake(LiveMatch match)
    {
        var fee = Get<GameConfiguration>().EntryFee(match.Mode);
        var people = match.Seats.Where(seat => !seat.IsBot).Select(seat => Accounts[seat.UserId]).ToList();
        if (!people.TrueForAll(account => !account.IsBanned && account.CanPay(Goods.Coins(fee))))
            return false;
        foreach (var account in people)
        {
            account.Book("match_entry", cost: Goods.Coins(fee));
            Db.Run($"INSERT INTO entry_fees VALUES ({match.Id}, {account.Id}, {fee})");
        }

        return true;
    }

    [On]
    void Keep(MatchRewarded rewarded) => Keep(rewarded.MatchId, rewarded.Account.Id);

    [On]
    void Keep(SeatLeft left) => Keep(left.Match.Id, left.Seat.UserId);

    void Keep(string matchId, string userId) => Db.Run($"DELETE FROM entry_fees WHERE match_id = {matchId} AND user_id = {userId}");

    [On]
    void PayBack(ServerStarted _)
    {
        foreach (var (matchId, userId, fee) in Db.List($"SELECT match_id, user_id, fee FROM entry_fees", row => (row.Text(0), row.Text(1), row.Int(2))))
        {
            Accounts[userId].Book("match_entry_back", reward: Goods.Coins(fee));
            RecentMatches.NotePayBack(Accounts[userId], matchId, fee);
        }

        Db.Run($"DELETE FROM entry_fees");
    }
}
