/*
 * Shows either the countdown of a running booster or the packs on offer, in two panels that share
 * one stack. OnOpen fetches the packs, then RefreshBoosterStatus picks the panel and starts the
 * timer, and last SetupEntries fills in the packs. When the timer ends the popup is reopened,
 * which asks for the status anew.
 */
using System.Globalization;

namespace Brelta.Client;

/// <summary>How long the player's booster still runs, or else which boosters there are.</summary>
public sealed class BoosterPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    /// <summary>
    /// Both panels start inactive, so neither is seen before the status is known.
    /// </summary>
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

    public CountdownTimer remainingTimeText { get; } = new() { FontSize = 96, Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.3f, Format = left => FormatRemainingTime((int)left.TotalSeconds) };

    /// <summary>
    /// Hours are neither padded nor capped: 7325 seconds give 2:02:05, and 90000 give 25:00:00.
    /// </summary>
    public static string FormatRemainingTime(int totalSeconds) => $"{totalSeconds / 3600}:{totalSeconds % 3600 / 60:D2}:{totalSeconds % 60:D2}";

    public static string FormatPrice(int price) => price.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>
    /// A type outside 1 to 3 gives an empty title.
    /// </summary>
    public static string GetEntryTitle(int boosterType) => boosterType switch
    {
        1 => LocalizationManager.Get("booster.2_hour_booster"),
        2 => LocalizationManager.Get("booster.4_hour_booster"),
        3 => LocalizationManager.Get("booster.8_hour_booster"),
        _ => "",
    };

    public override void OnOpen()
    {
        base.OnOpen();
        Run(() => Await(LoadingSource.Popup, async () =>
        {
            var packs = await Await(allData.FetchStoreItems());
            await RefreshBoosterStatus();
            SetupEntries(packs);
            return packs;
        }));
    }

    /// <summary>Called when a booster has begun: what the popup shows is out of date now.</summary>
    public void BoosterActivated()
    {
        // The timer is stopped first, because its end would reopen the popup that is being closed.
        remainingTimeText.StopTimer();
        ClosePopup();
    }

    public async Task RefreshBoosterStatus()
    {
        var status = await Await(allData.GetBoosterStatus());
        // A null status counts as not active, so the packs are shown. Exactly one of the two
        // panels is active after this.
        boosterStatusPanel.Active = status is { active: true };
        boosterSectionPanel.Active = status is not { active: true };
        // Clears an old time first. An active booster with no time left stays at 0:00:00 and
        // starts no timer, so it doesn't trigger a reopening.
        remainingTimeText.SetText(FormatRemainingTime(0));
        if (status is { active: true, remainingTime: > 0 })
            CountdownRemainingTime(status.remainingTime);
    }

    void CountdownRemainingTime(int startSeconds) => remainingTimeText.StartTimer(TimeSpan.FromSeconds(startSeconds));

    /// <summary>
    /// Adds to the panel without emptying it, so it is meant to run once for each popup.
    /// RefreshBoosterStatus leaves the entries alone and may be called again.
    /// </summary>
    void SetupEntries(StoreItemPacks packs)
    {
        foreach (var pack in BoosterEntryUI.Shown(packs.boosterPacks))
            boosterSectionPanel.Add(new BoosterEntryUI(pack));
        // Stands after the packs, and alone if there are none to show.
        boosterSectionPanel.Add(new TextPrefab("shop.not_sold_here", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center });
    }

    static async Task Explain() => (await ClientCoordinator.Instance!.OpenPopup<InformationPopup>())?.Setup(TutorialTypes.Booster);
}
