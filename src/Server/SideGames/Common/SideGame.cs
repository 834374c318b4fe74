namespace Brelta.Server;

/// <summary>A weekly event with five milestones: its row, joining and claiming. A game marks its calls and hands them on.</summary>
/// <param name="idKey">Under which a payload names the round.</param>
public abstract class SideGame<TPlan, TProgress>(string name, string idKey, ItemSource source) : WeeklyEvent<TPlan>(name)
    where TPlan : EventPlan where TProgress : SideGameProgress, new()
{
    static readonly string[] milestoneKeys = ["p20", "p40", "p60", "p80", "p100"];

    /// <summary>How far the player is, in the measure of <see cref="EventPlan.milestones"/>.</summary>
    protected abstract int Measure(TProgress progress);

    /// <summary>The game's own counts. They stand in its row and in every <see cref="Reply"/>.</summary>
    protected abstract object State(TProgress progress);

    /// <summary>The counts that others see on a profile.</summary>
    protected abstract object Summary(TProgress progress);

    /// <summary>The fee is paid, and the progress is new.</summary>
    protected virtual void OnEntered(Account account, TProgress progress) { }

    /// <summary>Null for a player who has not joined the present round.</summary>
    public TProgress? ProgressOf(Account account) => account.Own<TProgress>() is var progress && progress.round == Round.Id ? progress : null;

    /// <summary>The progress of a player who has joined, but only while matches win something; null otherwise. The last may end after midnight.</summary>
    public TProgress? Playing(Account account) => Now < Round.Deadline.AddHours(1) ? ProgressOf(account) : null;

    /// <summary>The player's progress, for a call that names its round. What was won can still be used on the finished day.</summary>
    protected TProgress Entered(Request request) =>
        request.Text(idKey) != Round.Id ? throw new Refusal("Event has ended") : ProgressOf(request.Account) ?? throw new Refusal("Not entered");

    /// <param name="request">Without one the row names no pictures.</param>
    public JsonObject Row(Account account, Request? request = null)
    {
        var round = Round;
        var progress = ProgressOf(account);
        return Merged(Announcement(round), Counts(progress ?? new()), new
        {
            Catalog.SideGames[source].MinigameId,
            entry_cost = Fee,
            startDateTehran = Round.InTehran(round.Start),
            deadlineTehran = Round.InTehran(round.Deadline),
            showTehran = Round.InTehran(round.End),
            is_active = round.IsRunning,
            is_upcoming = round.IsUpcoming,
            is_finished = round.IsFinished,
            has_entered = progress is not null,
            logoUrl = AddressOf(Plan.logo, request),
            imageUrl = AddressOf(Plan.banner, request),
            safepointRewards = Plan.rewards.Zip(milestoneKeys, (reward, key) => progress?.collected.GetValueOrDefault(key) ?? Get<Grants>().For(account, reward)),
            safepoint_show_as_box = new[] { milestoneKeys.Length - 1 },
        });
    }

    public JsonObject[] Rows(Request request) => IsOfferedTo(request.Account) ? [Row(request.Account, request)] : [];

    public JsonObject Snapshot(Account account) =>
        Merged(Heading(account, ProgressOf(account) is not null), Summary(ProgressOf(account) ?? new()), new JsonObject { [$"{Name}_id"] = Round.Id });

    /// <summary>A yes with all the counts, and with what else the call has to tell.</summary>
    protected JsonObject Reply(TProgress progress, object? more = null) => Merged(new { success = true }, Counts(progress), more ?? new { });

    protected object List(Request request) => new Dictionary<string, object> { ["success"] = true, [$"{Name}_minigames"] = Rows(request) };

    protected object Enter(Request request)
    {
        var account = request.Account;
        Admit(account, request.Text(idKey), ProgressOf(account) is null ? null : "Already entered");
        var progress = account.Renew<TProgress>();
        progress.round = Round.Id;
        OnEntered(account, progress);
        return Reply(progress);
    }

    /// <summary>The milestone that is named; without a name, all that are due.</summary>
    protected object Claim(Request request)
    {
        var account = request.Account;
        var progress = Entered(request);
        var asked = request.TextOrNull("safepointKey");
        var due = milestoneKeys.Index()
            .Where(milestone => (asked ?? milestone.Item) == milestone.Item && !progress.claimed.ContainsKey(milestone.Item) && Measure(progress) >= Plan.milestones[milestone.Index])
            .ToArray();
        if (due.Length == 0)
            throw new Refusal(asked is not null && progress.claimed.ContainsKey(asked) ? "Already claimed" : "Milestone not reached");
        List<object> granted = [];
        foreach (var (index, key) in due)
        {
            progress.claimed[key] = true;
            var reward = progress.collected[key] = Get<Grants>().Give(account, $"{Name}_milestone", Plan.rewards[index]);
            granted.Add(new { safepoint = key, percent = (index + 1) * 20, reward });
        }

        if (progress.claimed.Count == milestoneKeys.Length)
            AwardBadge(account, $"minigame_{Name}_full_safepoints");
        return Reply(progress, new { rewards_granted = granted });
    }

    JsonObject Counts(TProgress progress) => Merged(State(progress), new { claimed_safepoints = progress.claimed }, new JsonObject { [$"{Name}_id"] = Round.Id });
}
