/*
 * Loads the daily rewards, shows the player's current week card by card, and offers either the
 * claim button or a countdown. SetData starts Initialize, which fetches the calendar and hands it
 * to Show; Show fills the bar and the cards and sets the button and timer last. When the countdown
 * ends, Initialize runs again. A press of the button goes to OnReceiveClicked, which compares
 * shownDay with the present period and may call Show with a fresh calendar. As these runs can
 * overlap, initializeGeneration tells an older one to stop.
 */
namespace Brelta.Client;

/// <summary>A reward for each day in a row, shown a week at a time.</summary>
public sealed partial class DailyRewardPopup : Popup
{
    const float DayHeight = 236, DayGap = 20;
    const int Weeks = CalendarWeek.DailyRewardCycleLength / CalendarWeek.DaysInWeek;
    const double PauseBetweenDays = 0.08;
    /// <summary>
    /// Anything above this is read as milliseconds: 1,700,000,000 stays as it is, while
    /// 1,700,000,000,000 is divided by 1000.
    /// </summary>
    const long MaxUnixSeconds = 10_000_000_000;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    /// <summary>
    /// Two rows of three, for the six days before the milestone: 2 * 236 + 20 = 492 high.
    /// </summary>
    readonly Grid content = new() { Columns = 3, Gap = DayGap, Height = 2 * DayHeight + DayGap };
    readonly Stack lastDayContent = new() { Height = 280 };
    readonly ProgressBar progressBarFill = new() { Place = Place.Top(32, y: 34) };
    readonly MileStoneEffect[] milestoneChests = [.. Enumerable.Range(0, Weeks).Select(_ => new MileStoneEffect())];
    readonly CountdownPill receiveCountdownTimer = new(84);
    readonly Row waiting;
    /// <summary>
    /// Raised by Initialize and by Show. A run keeps its own number and gives up after an await if
    /// the field has moved on.
    /// </summary>
    int initializeGeneration;

    /// <summary>The day of gifts for which the calendar was loaded, and the number that it has there.</summary>
    (int Period, int Number) shownDay;

    public DailyRewardPopup()
    {
        cantBeOpenWithOthers = true;
        // Inset by half a chest at the end, where the last chest is anchored at the full length of
        // the bar.
        var bar = new Node { Place = Place.Fill(10, 0, MileStoneEffect.Side / 2, 0), Children = [progressBarFill] };
        foreach (var (week, chest) in milestoneChests.Index())
            bar.Add(chest).Place = Place.Anchored((week + 1f) / Weeks, 0.5f, MileStoneEffect.Side, 136);
        receiveCountdownTimer.Timer.showDays = false;
        receiveCountdownTimer.Timer.OnTimerFinished += OnReceiveCountdownFinished;
        receiveButton.PressedAsync = OnReceiveClicked;
        waiting = new Row { Along = Align.Center, Gap = 24, Active = false, Children = [new TextPrefab("gift.next_day") { Weight = Weight.Bold }, receiveCountdownTimer] };
        receiveCountdownTimer.Timer.HidesAtTheEnd = waiting;

        var sheet = new Sheet("reward.calendar", Look.Blue, "calendar")
        {
            Width = 1000,
            Children =
            [
                new TextPrefab("reward.calendar_note", 34) { Color = Look.SoftInk, Align = TextAlign.Center },
                new Node { Height = 136, Children = [bar] },
                content,
                lastDayContent,
                new Stack { Height = 140, Children = [receiveButton, waiting] },
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public Button receiveButton { get; } = new("reward.claim_today", Tone.Green, "gift") { Active = false };

    internal override bool TakesPressKeys => true;

    /// <param name="calledByHome">Where it greets the player by itself it has no close button, unless its reward can't be had.</param>
    public void SetData(bool calledByHome)
    {
        closeButton!.Active = calledByHome;
        Run(Initialize);
    }

    /// <param name="raw">Unix seconds or milliseconds.</param>
    public static long NormalizeClaimTimestampToUnixSeconds(long raw) => raw > MaxUnixSeconds ? raw / 1000 : Math.Max(0, raw);

    /// <summary>How long the player has to wait: until the server's time for the next claim, or where that has passed, until the day turns.</summary>
    public static TimeSpan GetTimeUntilNextClaimAvailable(long nextClaimAvailable)
    {
        var now = Host.Clock.Now;
        var left = NormalizeClaimTimestampToUnixSeconds(nextClaimAvailable) - now.ToUnixTimeSeconds();
        if (left > 0)
            return TimeSpan.FromSeconds(left);
        // With a second or less to go it gives an hour instead, so the result is never zero or
        // negative.
        return AllData.GetNextTehranNoon() - now is { TotalSeconds: > 1 } untilMidnight ? untilMidnight : TimeSpan.FromHours(1);
    }

    async Task Initialize()
    {
        var generation = ++initializeGeneration;
        // Read before the fetch: if the period changes while loading, shownDay keeps the older
        // one, and a claim is checked by ConfirmTheDay first.
        var period = AllData.GetCurrentDailyGiftPeriodStartYyyymmdd();
        var calendar = await Await(allData.FetchDailyRewards());
        if (generation != initializeGeneration)
            return;
        if (calendar is { success: true, rewards: not null })
        {
            await Show(calendar, period);
            return;
        }

        Log.Error(Name, "Failed to fetch daily rewards data");
        // There is nothing to take, so it must not hold the player.
        closeButton!.Active = true;
    }

    async Task Show(DailyRewardsResponse calendar, int period)
    {
        // Takes a number of its own, which also stops an earlier Show that is still adding cards
        // to the containers emptied below.
        var generation = ++initializeGeneration;
        shownDay = (period, calendar.currentDay);
        var week = new CalendarWeek(calendar.currentDay);
        UpdateProgressBar(week);
        content.DestroyChildren();
        lastDayContent.DestroyChildren();
        foreach (var day in week.CycleDays)
        {
            // Rewards are keyed by the day within the cycle, but number and status go by the
            // running count: with an Offset of 28, "day2" is shown as day 30. A day without an
            // entry is left out, without a pause.
            if (calendar.rewards!.GetValueOrDefault($"day{day}") is not { } reward)
                continue;
            await Seconds(PauseBetweenDays);
            // Checked after every pause, so that a superseded run adds no card to the newer week.
            if (generation != initializeGeneration)
                return;
            CreateItem(new DailyRewardItem(calendar.StatusOf(week.Offset + day), week.Offset + day, reward, allData), isLast: day % CalendarWeek.DaysInWeek == 0);
        }
        // Reached only when all cards are in, so the button of a first load appears after them.
        UpdateReceiveButtonAndCountdown(calendar);
    }

    void CreateItem(DailyRewardItem day, bool isLast)
    {
        if (isLast)
            lastDayContent.Add(day);
        else
            content.Add(day).Height = DayHeight;
        day.Scale = new(0.6f);
        day.ScaleTo(1, 0.25, Ease.OutBack);
    }

    void UpdateProgressBar(CalendarWeek week)
    {
        // The cast keeps the fraction, which integer division would drop. Day 7 of 28 gives 0.25,
        // just where the first chest is anchored.
        progressBarFill.Value = (float)week.CycleDay / CalendarWeek.DailyRewardCycleLength;
        foreach (var (index, chest) in milestoneChests.Index())
        {
            var day = (index + 1) * CalendarWeek.DaysInWeek;
            chest.Label.SetText($"{week.Offset + day}");
            // On cycle day 14 the chests of days 7 and 14 are open, but only the second glows.
            chest.OpenChest(week.CycleDay >= day);
            if (week.CycleDay == day)
                chest.Activate();
            else
                chest.Deactivate();
        }
    }

    void UpdateReceiveButtonAndCountdown(DailyRewardsResponse calendar)
    {
        receiveButton.Active = calendar.IsReady;
        // OnReceiveClicked switched it off, and a calendar shown again after ConfirmTheDay needs
        // it back.
        receiveButton.Interactable = true;
        // Can only switch the close button on; a ready calendar leaves it as it was.
        closeButton!.Active |= !calendar.IsReady;
        waiting.Active = !calendar.IsReady;
        UpdateReceiveCountdown(calendar);
    }

    void UpdateReceiveCountdown(DailyRewardsResponse calendar)
    {
        // Stopped even when the reward is ready, so that no old countdown runs out and reloads the
        // calendar.
        StopReceiveCountdown();
        if (calendar.IsReady)
            return;

        // The server's own two times are right by any clock; by one that is fast, the next day would be taken for past.
        var next = NormalizeClaimTimestampToUnixSeconds(calendar.nextClaimAvailable);
        var asked = NormalizeClaimTimestampToUnixSeconds(calendar.lastFetchTimestamp);
        // If asked is 1000 and next is 4600, the wait is 3600 seconds. Without a usable pair, the
        // device's clock decides.
        receiveCountdownTimer.Timer.StartTimer(asked > 0 && next > asked ? TimeSpan.FromSeconds(next - asked) : GetTimeUntilNextClaimAvailable(next));
    }

    void StopReceiveCountdown() => receiveCountdownTimer.Timer.StopTimer();

    void OnReceiveCountdownFinished() => Run(Initialize);
}
