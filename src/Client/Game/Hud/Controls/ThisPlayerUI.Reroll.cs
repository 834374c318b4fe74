namespace Brelta.Client;

// Another roll of the die, for a ticket or gems, as long as a short window is open.
public sealed partial class ThisPlayerUI
{
    readonly RerollButton rerollObject = new();

    public bool IsRerollOffered => rerollObject.Active;

    public void ClickReroll()
    {
        if (IsRerollOffered)
            rerollObject.Pressed?.Invoke();
    }

    /// <summary>A ticket pays before gems do.</summary>
    public void UpdateRerollStat(int price, int ticketCount) => rerollObject.ShowPrice(price, ticketCount);

    /// <summary>Offers the reroll for a short while, then goes on without it; or takes the offer back.</summary>
    /// <param name="windowSeconds">How long; the last length again when it is not above 0.</param>
    public void ActiveRerollButton(bool isActive, Action? onFinishReroll = null, float windowSeconds = -1)
    {
        rerollObject.Active = isActive;
        if (isActive)
            rerollObject.RunWindow(windowSeconds, () => Finish(onFinishReroll));
        else
            rerollObject.StopWindow();
    }

    void Finish(Action? onFinishReroll)
    {
        rerollObject.Active = false;
        onFinishReroll?.Invoke();
    }
}
