/*
 * Show turns the record's start into either a running countdown or, when the start is 0, a heading
 * without a timer and immediate polling. When the countdown ends, FetchIfOpen is asked once, and
 * polling follows if it gives nothing. Both paths end in OpenJoinPopupAsync, which swaps this
 * popup for the join popup. A subclass whose JoinPopup is null gets the countdown or heading only.
 */
namespace Brelta.Client;

/// <summary>Counts down to an event's start, and then makes way for its join popup.</summary>
public abstract class EventWaitingPopup<T> : EventPopup<T> where T : class, ITimedEvent
{
    const double SecondsToFirstPoll = 3;

    readonly CountdownPill countDownTimer = new(112);
    readonly TitledPane timer;
    readonly string startsKey;

    protected EventWaitingPopup(string title, Color color, string logo, string startsKey) : base(title, color, logo)
    {
        this.startsKey = startsKey;
        timer = sheet.Add(new TitledPane(null, new Column { Across = Align.Center, Gap = 12, Children = [new Image("hourglass") { Width = 130, Height = 130 }, countDownTimer] }));
    }

    /// <summary>Null for an event whose popup never changes by itself.</summary>
    protected abstract Type? JoinPopup { get; }

    /// <summary>The fresh record, if the event can be joined by it.</summary>
    protected abstract Task<T?> FetchIfOpen(bool isPoll);

    protected override void Show(T record) => DisplayTimer(record.GetStartSeconds());

    void DisplayTimer(long start)
    {
        countDownTimer.Active = start > 0;
        timer.Title.SetLocalizedText(start > 0 ? startsKey : "common.any_moment_now");
        if (start > 0)
        {
            // Removed before it is added, so that a second record shown in the same popup doesn't
            // leave the handler subscribed twice.
            countDownTimer.Timer.OnTimerFinished -= OnTimerFinished;
            countDownTimer.Timer.OnTimerFinished += OnTimerFinished;
            // A start already past gives a span of zero, as TimeUntil never goes below it.
            countDownTimer.Timer.StartTimer(PuzzlePopupUtils.TimeUntil(start));
        }
        else if (JoinPopup is not null)
        {
            Run(PollUntilStarted);
        }
    }

    void OnTimerFinished() => Run(async () =>
    {
        if (JoinPopup is null)
            return;
        if (await Await(FetchIfOpen(isPoll: false)) is { } fresh)
            await OpenJoinPopupAsync(fresh);
        else
            await PollUntilStarted();
    });

    async Task PollUntilStarted()
    {
        var pause = SecondsToFirstPoll;
        T? fresh;
        do
        {
            await Seconds(pause);
            // The waits double before each further try: 3, 6, 12, 24 seconds and so on.
            pause *= 2;
            // A record alone doesn't end the loop; its start must have passed too.
            fresh = await Await(FetchIfOpen(isPoll: true));
        }
        while (fresh is null || !AllData.IsAfterUnix(fresh.GetStartSeconds()));
        await OpenJoinPopupAsync(fresh);
    }

    /// <summary>
    /// Callers must have checked that JoinPopup is not null.
    /// </summary>
    async Task OpenJoinPopupAsync(T fresh)
    {
        ClosePopup();
        // It comes by itself, and its button takes money.
        if (await EventEntry.Open(JoinPopup!, fresh) is { } offer)
            PressGuard.Distrust(offer);
    }
}
