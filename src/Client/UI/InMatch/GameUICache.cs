using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

/// <summary>
/// The one instance of each popup of the match. Whoever needs a popup asks here for its class and never makes one.
/// </summary>
public sealed partial class GameUICache
{
    /// <summary>By class name, under which all screens are addressed.</summary>
    readonly Dictionary<string, GameUIPopup> cache = [];

    /// <summary>The popups that the scene brought along: they are hidden where others are destroyed.</summary>
    readonly HashSet<GameUIPopup> sceneAdopted = [];

    /// <summary>The popups that stay visible although they are closed.</summary>
    readonly HashSet<GameUIPopup> pinnedVisible = [];

    public GameUICache() => Host.Current.Scenes.Loaded += scene =>
    {
        if (scene == ClientCoordinator.GameSceneName)
            sceneUnloadInProgress = false;
    };

    static GameUICache Current => Host.Current.Own<GameUICache>();

    bool sceneUnloadInProgress;

    /// <summary>True from the moment a match is left until the next one is there: popups are neither made nor shown.</summary>
    public static bool IsSceneUnloadInProgress => Current.sceneUnloadInProgress;

    public static void BeginSceneUnload() => Current.sceneUnloadInProgress = true;

    /// <summary>The popup if it exists, open or hidden.</summary>
    public static bool TryGet<T>([NotNullWhen(true)] out T? popup) where T : GameUIPopup
    {
        popup = Current.TryGetCached(typeof(T)) as T;
        return popup is not null;
    }

    GameUIPopup? TryGetCached(Type type)
    {
        if (cache.TryGetValue(type.Name, out var popup) && !popup.IsAlive())
            cache.Remove(type.Name);
        return popup.Live();
    }

    /// <summary>Makes a popup that stands in the scene the one of its class.</summary>
    public static void RegisterSceneInstance(GameUIPopup? popup)
    {
        if (!popup.IsAlive())
            return;
        if (Current.TryGetCached(popup.GetType()) is { } other && other != popup && !Current.sceneAdopted.Contains(other))
            other.Destroy();
        Current.cache[popup.GetType().Name] = popup;
        Current.sceneAdopted.Add(popup);
    }

    /// <summary>Forgets a popup: one of the scene is hidden, any other destroyed.</summary>
    public static void Release(GameUIPopup? popup)
    {
        if (popup is null || !Current.Forget(popup))
            return;
        Current.pinnedVisible.Remove(popup);
        if (Current.sceneAdopted.Remove(popup))
            HideFreshInstance(popup);
        else
            popup.Destroy();
    }

    /// <summary>The popup went away with its scene.</summary>
    public static void ForgetDestroyedPopup(GameUIPopup popup) => Current.Forget(popup);

    bool Forget(GameUIPopup popup) =>
        cache.FirstOrDefault(entry => entry.Value == popup).Key is { } name && cache.Remove(name);

    /// <summary>Lets go of all popups, at the end of a match.</summary>
    public static void ReleaseAll()
    {
        foreach (var popup in Current.cache.Values.ToArray())
            Release(popup);
        Current.pinnedVisible.Clear();
    }

    public static void PinVisible(GameUIPopup popup) => Current.pinnedVisible.Add(popup);

    [Spare]
    public static void UnpinVisible(GameUIPopup popup) => Current.pinnedVisible.Remove(popup);

    /// <summary>Lets no popup stay visible any more, at the start of a match.</summary>
    public static void ResetMatchEntryUiGates() => Current.pinnedVisible.Clear();

    public static bool MustStayActive(GameUIPopup popup) => popup.IsOpen || Current.pinnedVisible.Contains(popup);

    static void HideFreshInstance(GameUIPopup popup)
    {
        if (!MustStayActive(popup))
            popup.Active = false;
    }
}
