namespace Brelta.Client;

// Another roll of the die, for a ticket or gems, as long as a short window is open.
public sealed partial class ThisPlayerUI
{
    readonly RerollButton rerollButton = new();

    public bool IsRerollOffered => rerollButton.Active;

    public void ClickReroll()
    {
        if (IsRerollOffered)
            rerollButton.Pressed?.Invoke();
    }

    /// <summary>Shows what another roll costs: a ticket if there is one, else gems.</summary>
    public void UpdateRerollStat(int price, int ticketCount) => rerollButton.ShowPrice(price, ticketCount);

    /// <summary>Offers the reroll for a short while, then goes on without it; or takes the offer back.</summary>
    /// <param name="windowSeconds">How long; the last length again when it is not above 0.</param>
    public void ActiveRerollButton(bool isActive, Action? onFinishReroll = null, float windowSeconds = -1)
    {
        rerollButton.Active = isActive;
        if (isActive)
            rerollButton.RunWindow(windowSeconds, () => Finish(onFinishReroll));
        else
            rerollButton.StopWindow();
    }

    void Finish(Action? onFinishReroll)
    {
        rerollButton.Active = false;
        onFinishReroll?.Invoke();
    }
}
