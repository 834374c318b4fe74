namespace Brelta.Client;

/// <summary>How long the player's booster still runs, or else which boosters there are.</summary>
public sealed class BoosterPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly Column boosterSectionPanel = new() { Gap = 16, Active = false };
    readonly Column boosterStatusPanel;

    public BoosterPopup()
    {
        remainingTimeText.OnTimerFinished += () => ClientCoordinator.Instance?.ReOpenPopup<BoosterPopup>();
        boosterStatusPanel = new Column
        {
            Active = false,
            Children = [BoosterActivatedPopup.Stage(), new TextPrefab("booster.time_left", 34) { Color = Look.SoftInk, Align = TextAlign.Center }, remainingTimeText],
        };
        var informationButton = new IconButton("icon-help", Tone.White, 88) { Floats = true, Place = Place.TopStart(88, 88, 20, 20), PressedAsync = Explain };
        var sheet = new Sheet("booster.title", Look.Blue, "rocket")
        {
            Width = 960,
            Children =
            [
                new TextPrefab("booster.note", 34) { Wrap = true, Align = TextAlign.Center },
                new Stack { Height = 630, Children = [boosterSectionPanel, boosterStatusPanel] },
                informationButton,
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public CountdownTimer remainingTimeText { get; } = new() { FontSize = 96, Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.3f, Format = FormatRemainingTime };

    public static string FormatRemainingTime(TimeSpan left) => $"{(int)left.TotalHours}:{left.Minutes:D2}:{left.Seconds:D2}";

    public override void OnOpen()
    {
        base.OnOpen();
        Run(() => Await(LoadingSource.Popup, async () =>
        {
            var packs = await Await(allData.FetchStoreItems());
            RefreshBoosterStatus(await Await(allData.GetBoosterStatus()));
            foreach (var pack in BoosterEntryUI.Shown(packs.boosterPacks))
                boosterSectionPanel.Add(new BoosterEntryUI(pack));
            boosterSectionPanel.Add(new TextPrefab("shop.not_sold_here", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center });
            return packs;
        }));
    }

    void RefreshBoosterStatus(BoosterStatus? status)
    {
        (boosterStatusPanel.Active, boosterSectionPanel.Active) = (status is { active: true }, status is not { active: true });
        remainingTimeText.SetText(FormatRemainingTime(TimeSpan.Zero));
        if (status is { active: true, remainingTime: > 0 })
            remainingTimeText.StartTimer(TimeSpan.FromSeconds(status.remainingTime));
    }

    static async Task Explain() => (await ClientCoordinator.Instance!.OpenPopup<InformationPopup>())?.Setup(TutorialTypes.Booster);
}
