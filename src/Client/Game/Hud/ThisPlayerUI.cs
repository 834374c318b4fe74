namespace Brelta.Client;

/// <summary>The own controls of the person who holds the device. A seat that has them is that person's seat.</summary>
public class ThisPlayerUI : Node
{
    Action? onReroll;
    Timer? window;

    /// <summary>How long a reroll is offered when the caller doesn't say.</summary>
    public float rerollSeconds = 3;

    public int RerollPrice { get; private set; }

    /// <summary>A ticket pays before gems do.</summary>
    public int RerollTicketCount { get; private set; }

    public bool IsRerollOffered => window is { IsPending: true };

    public void Initialize(Action onRerollClicked, int rerollPrice, int rerollTicketCount)
    {
        onReroll = onRerollClicked;
        UpdateRerollStat(rerollPrice, rerollTicketCount);
    }

    public void UpdateRerollStat(int price, int ticketCount)
    {
        RerollPrice = price;
        RerollTicketCount = ticketCount;
    }

    /// <summary>Offers the reroll for a short while, then goes on without it; or takes the offer back.</summary>
    public void ActiveRerollButton(bool isActive, Action? onFinishReroll = null)
    {
        window?.Cancel();
        if (isActive)
            window = After(rerollSeconds, () => onFinishReroll?.Invoke());
    }

    public void ClickReroll()
    {
        if (IsRerollOffered)
            onReroll?.Invoke();
    }

    /// <summary>Somebody who is out and only watches can leave.</summary>
    public bool IsBrokeHomeButtonActive { get; private set; }

    public void SetBrokeHomeButtonActive(bool active) => IsBrokeHomeButtonActive = active;
}
