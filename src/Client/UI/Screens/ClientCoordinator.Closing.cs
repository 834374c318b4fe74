namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    public void ClosePopup(Popup? popup)
    {
        if (popup is null || !popup.TryBeginClosing(isKnown: openPopups.Contains(popup)))
            return;
        Log.Guard(popup.Name, () => PopupClosed?.Invoke(popup));
        Log.Guard(popup.Name, popup.OnClose);
        openPopups.Remove(popup);
        exclusivePopupQueue.Remove(popup);
        popup.LeaveTrace();
        popup.Destroy();
        // Whoever is just pressing on it doesn't mean the clan's chat behind it, where gifts cost gems. Banners cover nothing.
        if (popup is not DynamicNotificationPopup && First<ChatGroupPopup>() is { } chat)
            PressGuard.NoteArrival(chat);
        if (currentExclusivePopup == popup)
            ShowNextExclusivePopup();
    }

    public void ClosePopup<T>() where T : Popup => ClosePopup(First<T>());

    public void ClosePanel(Panel? panel)
    {
        if (panel is null || !panel.TryBeginClosing(isKnown: openPanels.Contains(panel)))
            return;
        Log.Guard(panel.Name, panel.OnClose);
        openPanels.Remove(panel);
        // A new home screen opens before the old one closes.
        if (panel is HomePanel)
            ActivateHomeParticles(IsOpenPanel<HomePanel>().IsOpen);
        panel.Destroy();
        PanelsChanged?.Invoke();
    }

    public void ClosePanel<T>() where T : Panel => ClosePanel(First<T>());

    public void CloseAllPopups()
    {
        openPopupInFlight.Clear();
        exclusivePopupQueue.Clear();
        currentExclusivePopup = null;
        CloseAllPopupsExcept(_ => false);
    }

    /// <summary>Closes all popups but the first of a class.</summary>
    [Spare]
    public void CloseAllPopupsExcept<T>() where T : Popup => CloseAllPopupsExcept(popup => popup == First<T>());

    /// <summary>The popup and those that were open before it, the last first; nothing for one that isn't open.</summary>
    internal Popup[] WithThoseBehind(Popup? popup) => popup is null ? [] : [.. openPopups.Take(openPopups.IndexOf(popup) + 1).Reverse()];

    public void CloseAllPopupsExcept(Func<Popup, bool> isSpared)
    {
        foreach (var popup in Enumerable.Reverse(openPopups).Where(popup => !isSpared(popup)).ToArray())
        {
            if (ShouldPreservePopupDuringMatchFoundTransition(popup))
                DetachPopupInstance(popup);
            else
                ClosePopup(popup);
        }
    }

    public void CloseAllPanels()
    {
        foreach (var panel in Enumerable.Reverse(openPanels).ToArray())
        {
            ClosePanel(panel);
            Log.Info(nameof(ClientCoordinator), $"Released panel: {panel.Name}");
        }
    }

    /// <summary>Lets go of a popup without closing it: from now on somebody else looks after it.</summary>
    public void DetachPopupInstance(Popup? popup)
    {
        if (popup is null)
            return;
        openPopups.Remove(popup);
        if (currentExclusivePopup == popup)
            currentExclusivePopup = null;
    }

    /// <summary>Ends a popup, whether or not this coordinator knows it.</summary>
    [Spare]
    public void DestroyPopupInstance(Popup? popup)
    {
        if (!popup.IsAlive())
            return;
        if (openPopups.Contains(popup))
        {
            ClosePopup(popup);
            return;
        }

        if (!popup.TryBeginClosing(isKnown: true))
            return;
        Log.Guard(popup.Name, popup.OnClose);
        popup.Destroy();
    }
}
