namespace Brelta.Client;

/// <summary>Counts down to midnight in Tehran, when new gifts come, and then opens their page anew.</summary>
public sealed class DailyTimer : Node
{
    const double SecondsOfGrace = 4, SecondsBetweenLooks = 0.5;

    /// <summary>Wherever the time is to be read; a hidden one is left alone.</summary>
    public TextPrefab? timeText1, timeText2, timeText3;

    DateTime targetTime = Now.Date.AddDays(1);
    Timer? next;

    /// <summary>A hair ahead: a clock that rings a little early must not show the same second twice.</summary>
    static DateTime Now => AllData.GetTehranNow().DateTime.AddMilliseconds(10);

    protected override void OnEnabled() => Tick();

    protected override void OnDisabled() => next?.Cancel();

    void Tick()
    {
        var now = Now;
        if (now >= targetTime)
        {
            targetTime = now.Date.AddDays(1);
            Run(TurnDay);
        }

        var left = (targetTime - now).TotalSeconds;
        var shown = TimeSpan.FromSeconds(Math.Ceiling(left));
        foreach (var text in new[] { timeText1, timeText2, timeText3 })
        {
            if (text is { Active: true })
                text.SetText($@"{(int)shown.TotalHours}:{shown:mm\:ss}");
        }

        next = After(left - shown.TotalSeconds + 1, Tick, ClockKind.Real);
    }

    async Task TurnDay()
    {
        // By a clock that is a little fast, the server's day has still to turn.
        await RealSeconds(SecondsOfGrace);
        await PageInFront();
        await Await(ServiceLocator.Get<AllData>().ForceGetDailyGiftData());
        await PageInFront();
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        coordinator.ClosePopup<FreeGiftPopup>();
        await coordinator.OpenPopup<FreeGiftPopup>();
    }

    /// <summary>Else the new page would cover the turning wheel, a film or a half-typed code.</summary>
    async Task PageInFront()
    {
        while (ClientCoordinator.Instance?.TopPopup is not FreeGiftPopup { IsWaitingForFilm: false })
            await RealSeconds(SecondsBetweenLooks);
    }
}
