/*
 * Opens the wheel from one of two buttons: the inherited one while the free spin is left, and
 * reWheelButton with its ticket count once it is spent. Both run the same action, and hasFreeSpin
 * tells the wheel which case it is. The wheel gets Spun as a callback, which closes the gift page
 * and refreshes the home panel's gifts.
 */
namespace Brelta.Client;

/// <summary>Leads to the wheel: for the day's free spin, and after that for a ticket.</summary>
public sealed class FreeGiftCard_Wheel : FreeGiftCard
{
    readonly TextPrefab reWheelCounterText = new();
    bool hasFreeSpin;

    public FreeGiftCard_Wheel() : base("prize-wheel", "gift.free_spin", Tone.Green)
    {
        Title.SetLocalizedText("gift.wheel");
        // Goes into the column built by the base class, right below the title, and stays hidden
        // until ShowTickets.
        reWheelButton = Title.Parent!.Insert(Title.SiblingIndex + 1, new Button("gift.free_spin", Tone.Green, size: ButtonSize.Small) { Active = false });
        reWheelButton.Add(new Chip(Tone.White, new Image("ticket") { Width = 40, Height = 40 }, reWheelCounterText) { Place = Place.TopEnd(104, 50, -14, -24) });
        reWheelButton.PressedAsync = button.PressedAsync = WheelButtonAction;
    }

    public Button reWheelButton { get; }

    public override void Initialize(FreeGiftPopup page, bool isActive)
    {
        base.Initialize(page, isActive);
        hasFreeSpin = isActive;
    }

    public void ShowTickets(int count)
    {
        // Reads hasFreeSpin, so Initialize must run first. With 3 tickets the button is hidden
        // while the free spin is left and shown after it; with 0 tickets it stays hidden.
        reWheelButton.Active = count > 0 && !hasFreeSpin;
        reWheelCounterText.SetText($"{count}");
    }

    async Task WheelButtonAction()
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<WheelPopup>())?.Initialize(Spun, hasFreeSpin);
    }

    void Spun()
    {
        giftPopup.ClosePopup();
        if (ClientCoordinator.Shown<HomePanel>() is { } home)
            Run(home.UpdateFreeGifts);
    }
}
