namespace Brelta.Client;

/// <summary>Shows amounts where it stands, each a little after the one before, so that none covers another.</summary>
public sealed class PopupScoreManager : Node
{
    readonly Queue<PopupScore> popupPool = [];

    /// <summary>How many amounts are on their way.</summary>
    int popupCount;

    public int initialPoolSize = 5;
    public float delaybitweenPopups = 0.2f;

    protected override void OnCreated() => WarmPool();

    /// <summary>Makes the numbers ahead of their use.</summary>
    public void WarmPool()
    {
        while (popupPool.Count < initialPoolSize)
        {
            var popup = Add(new PopupScore());
            popup.OnPopupComplete += Return;
            popupPool.Enqueue(popup);
        }
    }

    public void DisplayScorePopup(int value, double delay = 0)
    {
        if (value == 0 || !Host.IsWatched)
            return;
        if (popupPool.Count == 0)
            WarmPool();
        popupPool.Dequeue().DisplayScorePopup(value, delaybitweenPopups * popupCount++ + delay);
    }

    void Return(PopupScore popup)
    {
        popupPool.Enqueue(popup);
        popupCount--;
    }
}
