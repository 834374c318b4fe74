namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    const double MaxWaitForTurnSeconds = 15;

    /// <summary>Exclusive popups that wait, hidden and already opened, for the one that is showing.</summary>
    readonly List<Popup> exclusivePopupQueue = [];

    /// <summary>One opening at a time for each class; the task ends with the opening, however that went.</summary>
    readonly Dictionary<Type, Task> openPopupInFlight = [];

    Popup? currentExclusivePopup;

    bool IsExclusiveTurnTaken => currentExclusivePopup.Live()?.ActiveInTree ?? false;

    /// <summary>
    /// Opens a popup, or returns the one of its class that is open already. The task ends when it is open, not when it
    /// closes. With <paramref name="showOnTop"/> it counts as the first that was opened, though it lies in front.
    /// </summary>
    public async Task<T?> OpenPopup<T>(bool showOnTop = false) where T : Popup => (T?)await OpenPopup(typeof(T), showOnTop);

    public async Task<Popup?> OpenPopup(Type type, bool showOnTop = false)
    {
        while (openPopupInFlight.TryGetValue(type, out var earlier))
            await WaitForTurn(type, earlier);
        if (openPopups.Find(popup => popup.IsAlive() && type.IsInstanceOfType(popup)) is { } open)
        {
            // It is about to ask or show something else.
            PressGuard.Distrust(open);
            return open;
        }

        var done = new TaskCompletionSource();
        openPopupInFlight[type] = done.Task;
        try
        {
            return await MakePopup(type, showOnTop);
        }
        finally
        {
            // After a time-out or a close-all the place may belong to a newer opening.
            if (openPopupInFlight.GetValueOrDefault(type) == done.Task)
                openPopupInFlight.Remove(type);
            done.SetResult();
        }
    }

    async Task WaitForTurn(Type type, Task earlier)
    {
        var timeOut = new TaskCompletionSource();
        var timer = After(MaxWaitForTurnSeconds, timeOut.SetResult, ClockKind.Real);
        await Task.WhenAny(earlier, timeOut.Task);
        timer.Cancel();
        if (earlier.IsCompleted || openPopupInFlight.GetValueOrDefault(type) != earlier)
            return;
        Log.Warning(nameof(ClientCoordinator), $"OpenPopup<{type.Name}> in-flight wait timed out — clearing lock.");
        openPopupInFlight.Remove(type);
    }

    async Task<Popup?> MakePopup(Type type, bool showOnTop)
    {
        if (PopupUICanves.instance is null)
        {
            Log.Error(nameof(ClientCoordinator), $"PopupUICanves.instance is null — cannot open {type.Name}.");
            return null;
        }

        var made = await Templates.Make(type);
        if (made is null)
        {
            Log.Error(nameof(ClientCoordinator), $"Failed to instantiate popup '{type.Name}'.");
            return null;
        }

        if (made is not Popup popup || !type.IsInstanceOfType(made))
        {
            Log.Error(nameof(ClientCoordinator), $"Popup '{type.Name}' is missing component {type.Name}.");
            made.Destroy();
            return null;
        }

        // The scene may have been left while the popup was being made.
        if (PopupUICanves.instance is not { } canvas || IsDestroyed)
        {
            popup.Destroy();
            return null;
        }

        popup.Active = !(popup.CantOpenWithOthers && IsExclusiveTurnTaken);
        canvas.PlaceInLayer(popup, popup is GameUIPopup inMatch ? inMatch.UILayer : GameUILayer.TopOverlay);
        if (!popup.TryOpen())
            return null;
        openPopups.Insert(showOnTop ? 0 : openPopups.Count, popup);
        PressGuard.NoteArrival(popup);
        if (popup.CantOpenWithOthers)
            TakeExclusiveTurn(popup);
        PopupOpened?.Invoke(popup);
        if (popup.ClosesOnceOpen)
            ClosePopup(popup);
        return popup.Live();
    }

    void TakeExclusiveTurn(Popup popup)
    {
        if (IsExclusiveTurnTaken)
        {
            popup.Active = false;
            exclusivePopupQueue.Add(popup);
        }
        else
        {
            currentExclusivePopup = popup;
            popup.Active = true;
        }
    }

    void ShowNextExclusivePopup()
    {
        currentExclusivePopup = null;
        while (exclusivePopupQueue.Count > 0 && currentExclusivePopup is null)
        {
            currentExclusivePopup = exclusivePopupQueue[0].Live();
            exclusivePopupQueue.RemoveAt(0);
        }

        currentExclusivePopup?.TakeTurn();
    }

    /// <summary>Closes the open popup of the class and opens a fresh one; nothing when none is open.</summary>
    public async Task<T?> ReOpenPopup<T>() where T : Popup
    {
        if (First<T>() is not { } open)
            return null;
        ClosePopup(open);
        return await OpenPopup<T>();
    }
}
