namespace Brelta.Server;

/// <summary>A reward for each day in a row. The table repeats while the count runs on; a break starts both anew.</summary>
public sealed class DailyCalendar : Feature
{
    const string Badge = "max_daily_reward_day";

    [StoredAs("calendar")]
    public sealed class Streak
    {
        /// <summary>The number of the day that was claimed last.</summary>
        public int day;
        public DateOnly claimedOn;
    }

    Prize[] Days => Content.Read<Prize[]>("calendar");

    long Tomorrow => Tehran.StartOf(Today.AddDays(1)).ToUnixTimeSeconds();

    [Call("fetch_daily_rewards")]
    object Fetch(Request request)
    {
        var streak = request.Account.Own<Streak>();
        var currentDay = DayOf(request.Account);
        var isClaimed = IsTaken(streak.claimedOn);
        return new
        {
            success = true,
            rewards = Days.Index().ToDictionary(day => $"day{day.Index + 1}", day => day.Item.reward),
            currentDay,
            canClaim = !isClaimed,
            alreadyClaimedToday = isClaimed,
            nextClaimAvailable = isClaimed ? Tomorrow : UnixNow,
            lastFetchTimestamp = UnixNow,
            currentReward = PrizeOf(currentDay).reward,
        };
    }

    [Call("claim_daily_reward")]
    object Claim(Request request)
    {
        var streak = request.Account.Own<Streak>();
        if (IsTaken(streak.claimedOn))
            throw new Refusal(Grants.AlreadyClaimed, new { currentDay = streak.day });
        streak.day = DayOf(request.Account);
        streak.claimedOn = Today;
        var badges = request.Account.Player.badges;
        badges[Badge] = Math.Max(streak.day, badges.GetValueOrDefault(Badge));
        var reward = Get<Grants>().Give(request.Account, "claim_daily_reward", PrizeOf(streak.day));
        return new { success = true, streak.day, currentDay = streak.day, reward, nextClaimAvailable = Tomorrow };
    }

    /// <summary>
    /// Today's number, before the claim and after it. One missed date is forgiven: who comes before midnight and on the next day after it
    /// has missed one, and abroad the date turns while people are up.
    /// </summary>
    int DayOf(Account account)
    {
        var streak = account.Own<Streak>();
        return (Today.DayNumber - streak.claimedOn.DayNumber) switch
        {
            0 or -1 => streak.day,
            1 or 2 => streak.day + 1,
            _ => 1,
        };
    }

    Prize PrizeOf(int day) => Days[(day - 1) % Days.Length];
}
