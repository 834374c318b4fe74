namespace Brelta.Server;

/// <summary>What the four side games and the tournament share: their calendar, their figures and the door.</summary>
/// <param name="name">In the content file and in the keys of the wire.</param>
public abstract class WeeklyEvent<TPlan>(string name) : Feature where TPlan : EventPlan
{
    public TPlan Plan => Content.Read<TPlan>("side-games", Name);

    public Round Round => Round.At(Now, Name, Plan.startsOn);

    protected string Name { get; } = name;

    public bool IsOfferedTo(Account account) => !(Plan.homeOnly && account.IsForeign);

    /// <summary>Takes the fee, or refuses. The client looks for these English words in the error.</summary>
    /// <param name="already">The error for a player who is in; null for one who is not.</param>
    protected void Admit(Account account, string roundId, string? already)
    {
        var round = Round;
        var player = account.Player;
        var fee = Plan.entry;
        var error = !IsOfferedTo(account) ? "Event not found"
            : roundId != round.Id || round.IsFinished ? "Event has ended"
            : round.IsUpcoming ? "Event has not started"
            : already ?? (player.level < Plan.fromLevel ? "Level too low"
            : player.gem < fee.gemCount ? "Insufficient gems"
            : player.coin < fee.coinCount ? "Insufficient coins"
            : null);
        if (error is not null)
            throw new Refusal(error, new { needCoin = fee.coinCount, haveCoin = player.coin, needGem = fee.gemCount, haveGem = player.gem });
        account.Book($"{Name}_entry", cost: fee);
    }

    protected object Fee => new { coin = Plan.entry.coinCount, gem = Plan.entry.gemCount, free = Plan.entry is { coinCount: 0, gemCount: 0 } };

    /// <summary>The round's texts and times, under the keys that all five events use.</summary>
    protected JsonObject Announcement(Round round) => Merged(Plan.wire, new
    {
        start_timestamp = round.Start.ToUnixTimeSeconds(),
        deadline_timestamp = round.Deadline.ToUnixTimeSeconds(),
        show_days_timestamp = round.End.ToUnixTimeSeconds(),
        start_iso = ServerJson.Time(round.Start),
        deadline_iso = ServerJson.Time(round.Deadline),
        show_iso = ServerJson.Time(round.End),
    });

    /// <summary>How a profile names the event.</summary>
    protected JsonObject Heading(Account account, bool isIn) => ServerJson.Tree(new
    {
        is_active = Round.IsRunning && IsOfferedTo(account),
        in_event = isIn,
        title = Plan.wire["title_fa"],
        title_fa = Plan.wire["title_fa"],
        title_en = Plan.wire["title_en"],
    });

    protected static string? AddressOf(string? file, Request? request) => file is null ? null : request?.WebAddress(file);

    protected static void AwardBadge(Account account, string badge) => account.Player.badges[badge] = account.Player.badges.GetValueOrDefault(badge) + 1;

    /// <summary>One object with the keys of all; a later one wins.</summary>
    protected static JsonObject Merged(params ReadOnlySpan<object> parts)
    {
        JsonObject all = [];
        foreach (var part in parts)
        {
            foreach (var (key, value) in ServerJson.Tree(part))
                all[key] = value?.DeepClone();
        }

        return all;
    }
}
