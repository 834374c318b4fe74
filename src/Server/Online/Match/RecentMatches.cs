namespace Brelta.Server;

/// <summary>How a player who was away finds the way back into a match, or hears that it has ended.</summary>
public sealed class RecentMatches : Feature
{
    const int RewardsWhileAway = 107;

    /// <summary>A match is active as long as the server runs it, so none is after a stop.</summary>
    [StoredAs("recent_match")]
    sealed class Recent
    {
        public string? matchId;

        /// <summary>The coins that came back because the server had stopped in the middle of it.</summary>
        public int paidBack;
    }

    /// <summary>The running match that this player has a seat in and knows of.</summary>
    public MatchRoom? ActiveFor(Account account) =>
        Get<Matches>().Find(account.Own<Recent>().matchId) is { Match.Phase: not MatchPhase.Over } room ? room : null;

    [On]
    void Remember(MatchStarting starting)
    {
        foreach (var seat in starting.Match.Seats.Where(seat => !seat.IsBot))
        {
            var recent = Accounts[seat.UserId].Own<Recent>();
            (recent.matchId, recent.paidBack) = (starting.Match.Id, 0);
        }
    }

    internal static void NotePayBack(Account account, string matchId, int fee)
    {
        if (account.Own<Recent>() is var recent && recent.matchId == matchId)
            recent.paidBack = fee;
    }

    [On]
    void Tell(GameInfoAsked asked)
    {
        if (asked.Account.Own<Recent>() is not { matchId: { } matchId, paidBack: var paidBack })
            return;
        var room = ActiveFor(asked.Account);
        var order = room?.Match.Seats.Select(seat => seat.UserId);
        asked.Info["recentMatch"] = ServerJson.Tree(room is null ? new { matchId, matchState = "finished", paidBack = paidBack.OrNull() } : new
        {
            matchId,
            matchState = "active",
            playerIds = order,
            playersData = new { players = room.PlayerEntries },
            gameMode = $"{room.Match.Mode}",
            turnOrderUserIds = order,
            serverTurnOrchestration = true,
        });
    }

    /// <summary>Who gives up on the way back has no seat at the table from which to say so, and leaves by this.</summary>
    [Call("clear_recent_match")]
    void Clear(Request request)
    {
        var room = ActiveFor(request.Account);
        Forget(request.Account, request.TextOrNull("match_id").OrNull());
        if (ActiveFor(request.Account) is null && room?.Match.SeatOf(request.Account.Id) is { IsConnected: false } seat)
            room.Dismiss(seat);
    }

    /// <param name="matchId">Null for whichever it is.</param>
    static void Forget(Account account, string? matchId)
    {
        var recent = account.Own<Recent>();
        if ((matchId ?? recent.matchId) == recent.matchId)
            recent.matchId = null;
    }

    [On]
    void Forget(SeatLeft left)
    {
        Forget(Accounts[left.Seat.UserId], left.Match.Id);
        if (left.Match.Phase == MatchPhase.Over)
            Notices.Withdraw(left.Seat.UserId, RewardsWhileAway);
        else if (!left.Seat.KnowsResult)
            SendReward(left.Match, left.Seat);
    }

    /// <summary>A line that has just died looks like a good one, so everybody gets the notice. Who leaves the standings has seen it all.</summary>
    [On]
    void Close(MatchEnded ended)
    {
        foreach (var seat in ended.Match.Seats.Where(seat => seat.IsStillIn))
            SendReward(ended.Match, seat);
    }

    void SendReward(LiveMatch match, MatchSeat seat)
    {
        if (seat.Result is not { } row)
            return;
        Notices.Send(seat.UserId, RewardsWhileAway, "Match rewards", new
        {
            type = "authoritative_match_offline_rewards",
            success = true,
            match_id = match.Id,
            rank = seat.Rank,
            game_mode = $"{match.Mode}",
            rewards = row["rewards"],
            result = row,
        }, push: !seat.IsConnected);
    }
}
