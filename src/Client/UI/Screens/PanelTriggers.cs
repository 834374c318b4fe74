namespace Brelta.Client;

/// <summary>What opens and closes a panel without anybody calling it: its buttons, and its first showing.</summary>
sealed class PanelTriggers(Node panel, Action open, Action close)
{
    bool openedOnceFromOpenOnStart;

    public void WireButtons(Node? openButton, IEnumerable<Node> additionalCloseButtons)
    {
        openButton?.Pressed += open;
        foreach (var button in additionalCloseButtons)
            button.Pressed += close;
    }

    /// <param name="delaySeconds">In real time, so that a frozen game does not hold it back.</param>
    public void OpenOnce(float delaySeconds)
    {
        if (openedOnceFromOpenOnStart)
            return;
        openedOnceFromOpenOnStart = true;
        if (delaySeconds <= 0)
            open();
        else
            Host.Current.After(delaySeconds, open, ClockKind.Real, owner: panel);
    }
}
