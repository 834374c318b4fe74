namespace Brelta.Client;

/// <summary>The way into any of the five events.</summary>
static class EventEntry
{
    /// <summary>Null once a match has begun: an answer that comes late opens nothing there.</summary>
    public static ClientCoordinator? Home => ClientCoordinator.IsInHomeScene ? ClientCoordinator.Instance : null;

    public static async Task<Popup?> Open<T>(Type popup, T record) where T : class, ITimedEvent
    {
        if (Home is not { } home || await home.OpenPopup(popup) is not EventPopup<T> opened)
            return null;
        opened.SetData(record);
        return opened;
    }

    /// <summary>Runs what an event's button does. The player has now seen that events are open.</summary>
    public static async Task Guard(string word, string problemKey, Func<Task> open)
    {
        try
        {
            ServiceLocator.Get<AllData>().ClearLevelUnlockNotif(GameFeature.Event);
            await open();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(EventEntry), $"Error handling {word} button: {error.Message}");
            Toast.Error(problemKey);
        }
    }

    public static IconButton GuideButton(TutorialTypes guide) => new("icon-help", Tone.White, 88)
    {
        PressedAsync = async () => (await ClientCoordinator.Instance!.OpenPopup<InformationPopup>())?.Setup(guide),
    };
}
