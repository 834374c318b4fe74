/*
 * Draws a one-time gift as a row with picture, texts and an arrow, which gives way to a tick once
 * the gift is received. A press runs OnChosen, which each subclass fills in; those here open the
 * popup for their gift. The page calls Initialize on its rows, so giftPopup is set before a row
 * that needs it is pressed.
 */
namespace Brelta.Client;

/// <summary>A line of the gift page, for a gift that can be had once.</summary>
public abstract class OneTimeGiftCard : RowCard
{
    readonly Tick recieved = new() { Width = 60, Height = 60, Active = false };
    readonly Chevron arrow = new(60, Look.Grey);

    protected OneTimeGiftCard(string picture, string title, string? note, Color? tint = null)
    {
        Note = new TextPrefab(note, Look.Small) { Color = Look.SoftInk, LineHeight = 1.35f };
        var texts = new Column { Grow = 1, Children = [new TextPrefab(title) { Weight = Weight.Bold, LineHeight = 1.35f }, Note] };
        Line.Add(new Image(picture) { Width = 84, Height = 84, Tint = tint }, texts, arrow, recieved);
        PressedAsync = OnChosen;
    }

    /// <summary>
    /// The tick itself holds the state; there is no separate flag to keep in step with it.
    /// </summary>
    public bool IsReceived => recieved.Active;

    protected TextPrefab Note { get; }
    protected FreeGiftPopup giftPopup { get; private set; } = null!;

    /// <summary>False marks it as received, for good.</summary>
    public void Activate(bool active)
    {
        // True does nothing, so a later Activate(true) does not bring the arrow back on a row that
        // already has its tick.
        if (!active)
        {
            recieved.Active = true;
            arrow.Active = false;
        }
    }

    public virtual void Initialize(FreeGiftPopup page) => giftPopup = page;

    protected abstract Task OnChosen();
}

public sealed class OneTimeGiftCard_GiftCode() : OneTimeGiftCard("admission-tickets", "gift.code", "gift.code_note")
{
    /// <summary>
    /// The code popup gets the page so that it can close it after a granted code; if no popup comes
    /// back, nothing is initialized.
    /// </summary>
    protected override async Task OnChosen() => (await ClientCoordinator.Instance!.OpenPopup<InsertCodePopup_GiftCode>())?.Initialize(giftPopup);
}

public sealed class OneTimeGiftCard_Inviter() : OneTimeGiftCard("handshake", "gift.inviter", "gift.inviter_note")
{
    /// <summary>
    /// Needs no page passed on, because that popup looks up the open gift page itself.
    /// </summary>
    protected override Task OnChosen() => ClientCoordinator.Instance!.OpenPopup<InsertCodePopup_Inviter>();
}

public sealed class OneTimeGiftCard_InviteOthers() : OneTimeGiftCard("love-letter", "gift.invite_others", "gift.invite_others_note")
{
    protected override Task OnChosen() => ClientCoordinator.Instance!.OpenPopup<InviteOthersPopup>();
}
