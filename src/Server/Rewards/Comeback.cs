/*
 * Notices at login that a player has been away long enough and offers a reward for it. The login
 * handler writes the absence into the account; the check only reads it, and the claim marks it
 * used before giving the reward. One absence is held at a time, so a new one replaces an unclaimed
 * one.
 */
namespace Brelta.Server;

/// <summary>Welcomes whoever has been away for some days. The reward waits until it is claimed.</summary>
sealed class Comeback : Feature
{
    const int SecondsInDay = 86_400;

    [StoredAs("comeback")]
    sealed class Absence
    {
        public long from, until;
        public bool isClaimed;

        /// <summary>
        /// Whole days, rounded down: 200,000 seconds give 2.
        /// </summary>
        internal int Days => (int)((until - from) / SecondsInDay);
    }

    GiftTable Gifts => Content.Read<GiftTable>("gifts");

    /// <summary>Notes an absence at the login, since the client tells that it is there before it asks.</summary>
    [On]
    void Note(LoggedIn login)
    {
        var left = login.Account.Player.lastOnlineTime;
        var absence = login.Account.Own<Absence>();
        // The comparison with from keeps an absence already noted from being opened again, which
        // would make a claimed reward claimable once more. A player with another connection online
        // has not been away.
        if (UnixNow - left >= Gifts.daysAway * SecondsInDay && left != absence.from && !Sockets.IsOnline(login.Account.Id))
        {
            absence.from = left;
            absence.until = UnixNow;
            absence.isClaimed = false;
        }
    }

    [Call("check_comeback_eligibility")]
    object Check(Request request)
    {
        var absence = request.Account.Own<Absence>();
        return new { success = true, eligible = absence is { until: > 0, isClaimed: false }, alreadyClaimed = absence.isClaimed, daysAway = absence.Days, reward = Gifts.comeback };
    }

    [Call("claim_comeback_reward")]
    object Claim(Request request)
    {
        var absence = request.Account.Own<Absence>();
        // An until of 0 means that no absence was ever noted.
        if (absence is not { until: > 0, isClaimed: false })
            throw new Refusal(absence.isClaimed ? Grants.AlreadyClaimed : "NOT_ELIGIBLE", new { alreadyClaimed = absence.isClaimed, requiredDays = Gifts.daysAway });
        absence.isClaimed = true;
        return new { success = true, daysAway = absence.Days, reward = Get<Grants>().Give(request.Account, "claim_comeback_reward", Gifts.comeback) };
    }
}
