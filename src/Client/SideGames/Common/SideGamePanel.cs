namespace Brelta.Client;

/// <summary>The screen of a side game: a header with the way back, the name, the time left and the guide. A game adds itself to <see cref="content"/>.</summary>
public abstract class SideGamePanel : Panel
{
    protected readonly Background background;
    protected readonly Column content = new() { Grow = 1, Gap = 20 };

    /// <summary>Seen only while <see cref="SetupEventTimer"/> has something to count.</summary>
    protected readonly CountdownPill timerRoot = new(60) { Active = false };

    readonly SideGame game;
    readonly TextPrefab titleText;
    readonly TextPrefab overText = new(fontSize: Look.Small) { Color = Look.Gold, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Tiny, Active = false };
    (bool, bool) drawn;

    protected SideGamePanel(SideGame game)
    {
        this.game = game;
        background = new Background(new Brush(Color.Mix(game.Color, Look.Night, 0.2f), Look.DeepNight)) { Blocks = true };
        titleText = new TextPrefab(game.Texts.Title, 54) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Body };
        closeButton = new IconButton("icon-close", Tone.Red, 88);
        timerRoot.Timer.HidesAtTheEnd = timerRoot;
        var name = new Column { Grow = 1, Along = Align.Center, Children = [titleText, new Row { Along = Align.Center, Children = [timerRoot] }, overText] };
        var header = new Row { Height = 148, Gap = 20, Children = [EventEntry.GuideButton(game.Guide), name, closeButton] };
        Add(background, new Column { Padding = new Edges(30, 16, 30, 30), Gap = 16, Children = [header, content] });
    }

    protected static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>Shows a round as it is known, and then as the server has it now.</summary>
    public void SetData(MinigameData? row)
    {
        if (row is null)
            return;
        if (row.LocalizedTitle != "")
            titleText.SetText(row.LocalizedTitle);
        overText.SetText(LocalizationManager.GetFormatted(game.Texts.Over, titleText.GetText()));
        Show(row);
        drawn = Stage;
        FollowClock();
        Every(1, FollowClock);
        Run(CatchUp);
    }

    /// <summary>The round that is shown, as it is known by now.</summary>
    protected abstract MinigameData Round { get; }

    /// <summary>Something moves that <see cref="ShowWhatIsLeft"/> would disturb.</summary>
    protected virtual bool IsBusy => false;

    (bool IsOver, bool IsGone) Stage => (Round.IsOverAt(PuzzlePopupUtils.UnixNow), Round.IsGone);

    /// <summary>Shows what the round still offers.</summary>
    protected abstract void ShowWhatIsLeft();

    /// <summary>The days of play end, and then those for collecting, while the screen stands open. The row alone tells so, since the server may be away.</summary>
    void FollowClock()
    {
        overText.Active = Round.IsGone;
        if (IsBusy || drawn == Stage)
            return;
        drawn = Stage;
        ShowWhatIsLeft();
    }

    /// <summary>The row is the store's own: what the screen changes in it, the home screen sees.</summary>
    protected abstract void Show(MinigameData row);

    /// <summary>Fetches the row anew, without a loading, and shows what is new in it. Another round never takes the place of the one that is shown.</summary>
    protected abstract override Task CatchUp();

    /// <summary>Counts down while the round runs. <c>timerRoot.Timer.OnTimerFinished</c> tells its end.</summary>
    protected void SetupEventTimer(MinigameData row)
    {
        timerRoot.Timer.StopTimer();
        timerRoot.Active = row is { is_active: true, is_finished: false, deadline_timestamp: > 0 };
        if (timerRoot.Active)
            timerRoot.Timer.StartTimer(PuzzlePopupUtils.TimeUntil(row.GetDeadlineSeconds()));
    }

    public override void OnClose()
    {
        base.OnClose();
        if (ClientCoordinator.Instance is { } coordinator)
            Host.After(0, () => LeadHome(coordinator), ClockKind.Real, owner: coordinator);
    }

    /// <summary>The panel is gone by now. Whatever else closed it may have opened something in its place.</summary>
    static void LeadHome(ClientCoordinator coordinator) => Run(async () =>
    {
        if (coordinator != EventEntry.Home || MinigameJoinEntryUtils.ShouldSkipHomeOpenOnMinigameClose())
            return;
        if (!coordinator.HasAnyOpenPanel)
        {
            await coordinator.OpenPanel<HomePanel>();
            return;
        }

        await Data.RefreshAllActiveMinigamesAsync();
        ClientCoordinator.Shown<HomePanel>()?.RefreshSideGameBadges();
    });
}
