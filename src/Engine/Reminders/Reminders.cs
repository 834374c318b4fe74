using System.Text.Json;

namespace Brelta.Engine;

/// <summary>
/// Notifications of the system at a set time. The schedule outlives the program, but only a running game shows them: what
/// fell due while it was closed is passed over. One timer waits for the earliest.
/// </summary>
public sealed class Reminders
{
    const string Key = "reminders";

    readonly Host host = Host.Current;
    readonly Dictionary<string, ReminderChannel> channels = [];
    readonly List<Reminder> schedule = [];

    /// <summary>The system's own number of each that it has shown, by the reminder's id.</summary>
    readonly Dictionary<int, uint> shown = [];

    Timer? timer;

    public Reminders()
    {
        schedule.AddRange(Load().Select(Ahead).OfType<Reminder>());
        Changed();
    }

    /// <summary>Gets what fell due where the system shows nothing.</summary>
    public Action<Reminder>? NotShown { get; set; }

    public IReadOnlyList<Reminder> Scheduled => schedule;

    public bool RequestPermission() => host.MayNotify();

    public void Register(ReminderChannel channel) => channels[channel.Id] = channel;

    public void Send(Reminder reminder)
    {
        schedule.RemoveAll(old => old.Id == reminder.Id);
        schedule.Add(reminder);
        Changed();
    }

    /// <summary>Whether it is still to come or has been shown.</summary>
    public void Cancel(int id)
    {
        Dismiss(id);
        if (schedule.RemoveAll(reminder => reminder.Id == id) > 0)
            Changed();
    }

    /// <summary>Takes back what the system shows; the schedule stays.</summary>
    public void Dismiss(int id)
    {
        if (shown.Remove(id, out var number))
            host.RemoveNotification(number);
    }

    public ReminderStatus StatusOf(int id) =>
        schedule.Exists(reminder => reminder.Id == id) ? ReminderStatus.Scheduled
        : shown.ContainsKey(id) ? ReminderStatus.Delivered
        : ReminderStatus.Unknown;

    void ShowDue()
    {
        var due = schedule.FindAll(reminder => reminder.FireTime <= host.Clock.Now);
        schedule.RemoveAll(due.Contains);
        schedule.AddRange(due.Select(Ahead).OfType<Reminder>());
        Changed();
        due.ForEach(Show);
    }

    void Show(Reminder reminder)
    {
        Dismiss(reminder.Id);
        var number = host.ShowNotification(reminder.Title, reminder.Text);
        if (number is null || channels.GetValueOrDefault(reminder.ChannelId) is { IsImportant: true })
            host.AskForAttention();
        if (number is null)
            NotShown?.Invoke(reminder);
        else
            shown[reminder.Id] = number.Value;
    }

    /// <summary>The reminder at its next time after now, however many it has missed; null when it has no more.</summary>
    Reminder? Ahead(Reminder reminder) => (host.Clock.Now - reminder.FireTime, reminder.Repeat) switch
    {
        ({ Ticks: < 0 }, _) => reminder,
        (var late, { Ticks: > 0 } every) => reminder with { FireTime = reminder.FireTime.AddTicks((late.Ticks / every.Ticks + 1) * every.Ticks) },
        _ => null,
    };

    void Changed()
    {
        Preferences.Current.Set(Key, JsonSerializer.Serialize(schedule));
        timer?.Cancel();
        if (schedule.Count > 0)
            timer = host.After(host.Clock.SecondsTowards(schedule.Min(reminder => reminder.FireTime)), ShowDue, ClockKind.Real);
    }

    static IEnumerable<Reminder> Load()
    {
        try
        {
            return JsonSerializer.Deserialize<Reminder?[]>(Preferences.Current.GetText(Key, "[]"))?.OfType<Reminder>() ?? [];
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(Reminders), $"Could not read the schedule, starting afresh: {error.Message}");
            return [];
        }
    }
}
