namespace Brelta.Client;

/// <summary>Leads to the wheel: for the day's free spin, and after that for a ticket.</summary>
public sealed class FreeGiftCard_Wheel : FreeGiftCard
{
    bool hasFreeSpin;

    public FreeGiftCard_Wheel() : base("prize-wheel", "gift.free_spin", Tone.Green)
    {
        Title.SetLocalizedText("gift.wheel");
        reWheelButton = Title.Parent!.Insert(Title.SiblingIndex, new Button(null, Tone.Green, "ticket", ButtonSize.Small) { Active = false });
        reWheelButton.PressedAsync = button.PressedAsync = WheelButtonAction;
    }

    public Button reWheelButton { get; }

    public override void Initialize(FreeGiftPopup page, bool isActive)
    {
        base.Initialize(page, isActive);
        hasFreeSpin = isActive;
    }

    /// <summary>The button stands in the place of the name, so that the wheel stays in sight.</summary>
    public void ShowTickets(int count)
    {
        reWheelButton.Active = count > 0 && !hasFreeSpin;
        Title.Active = !reWheelButton.Active;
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
