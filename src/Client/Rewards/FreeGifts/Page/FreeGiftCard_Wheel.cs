namespace Brelta.Client;

/// <summary>Leads to the wheel: for the day's free spin, and after that for a ticket.</summary>
public sealed class FreeGiftCard_Wheel : FreeGiftCard
{
    bool hasFreeSpin;

    public FreeGiftCard_Wheel() : base("prize-wheel", "gift.free_spin", Tone.Green)
    {
        Title.SetLocalizedText("gift.wheel");
        reWheelButton = Add(new Button(null, Tone.Green, "ticket", ButtonSize.Small) { Floats = true, Place = Place.TopCenter(190, 88, y: 112), Active = false });
        reWheelButton.PressedAsync = button.PressedAsync = WheelButtonAction;
    }

    public Button reWheelButton { get; }

    public override void Initialize(FreeGiftPopup page, bool isActive)
    {
        base.Initialize(page, isActive);
        hasFreeSpin = isActive;
    }

    public override void FillRow()
    {
        base.FillRow();
        reWheelButton.Place = Place.TopCenter(240, 88, y: 310);
    }

    public void ShowTickets(int count)
    {
        reWheelButton.Active = count > 0 && !hasFreeSpin;
        reWheelButton.Label.SetText($"{count}");
    }

    async Task WheelButtonAction()
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<WheelPopup>())?.Initialize(Spun, hasFreeSpin);
    }

    void Spun()
    {
        giftPopup.ClosePopup();
        if (ClientCoordinator.Instance?.IsOpenPanel<HomePanel>().Panel is { } home)
            Run(home.UpdateFreeGifts);
    }
}
