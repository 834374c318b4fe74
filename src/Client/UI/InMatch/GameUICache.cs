using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

/// <summary>
/// The one instance of each popup of the match. Whoever needs a popup asks here for its class and never makes one.
/// </summary>
public sealed partial class GameUICache
{
    /// <summary>By class name, under which all screens are addressed.</summary>
    readonly Dictionary<string, GameUIPopup> popups = [];

    /// <summary>Those that the scene brought along: they are hidden where others are destroyed.</summary>
    readonly HashSet<GameUIPopup> ofScene = [];

    /// <summary>Those that stay visible although they are closed.</summary>
    readonly HashSet<GameUIPopup> pinned = [];

    public GameUICache() => Host.Current.Scenes.Loaded += scene =>
    {
        if (scene == ClientCoordinator.GameSceneName)
            IsLeavingScene = false;
    };

    static GameUICache Current => Host.Current.Own<GameUICache>();

    bool IsLeavingScene { get; set; }

    /// <summary>True from the moment a match is left until the next one is there: popups are neither made nor shown.</summary>
    public static bool IsSceneUnloadInProgress => Current.IsLeavingScene;

    public static void BeginSceneUnload() => Current.IsLeavingScene = true;

    /// <summary>The popup if it exists, open or hidden.</summary>
    public static bool TryGet<T>([NotNullWhen(true)] out T? popup) where T : GameUIPopup
    {
        popup = Current.Cached(typeof(T)) as T;
        return popup is not null;
    }

    GameUIPopup? Cached(Type type)
    {
        if (popups.TryGetValue(type.Name, out var popup) && !popup.IsAlive())
            popups.Remove(type.Name);
        return popup.Live();
    }

    /// <summary>Makes a popup that stands in the scene the one of its class.</summary>
    public static void RegisterSceneInstance(GameUIPopup? popup)
    {
        if (!popup.IsAlive())
            return;
        var cache = Current;
        if (cache.Cached(popup.GetType()) is { } other && other != popup && !cache.ofScene.Contains(other))
            other.Destroy();
        cache.popups[popup.GetType().Name] = popup;
        cache.ofScene.Add(popup);
    }

    /// <summary>Forgets a popup: one of the scene is hidden, any other destroyed.</summary>
    public static void Release(GameUIPopup? popup)
    {
        if (popup is null || !Current.Forget(popup))
            return;
        Current.pinned.Remove(popup);
        if (Current.ofScene.Remove(popup))
            Hide(popup);
        else
            popup.Destroy();
    }

    /// <summary>The popup went away with its scene.</summary>
    public static void ForgetDestroyedPopup(GameUIPopup popup) => Current.Forget(popup);

    bool Forget(GameUIPopup popup) =>
        popups.FirstOrDefault(entry => entry.Value == popup).Key is { } name && popups.Remove(name);

    /// <summary>At the end of a match.</summary>
    public static void ReleaseAll()
    {
        foreach (var popup in Current.popups.Values.ToArray())
            Release(popup);
        Current.pinned.Clear();
    }

    public static void PinVisible(GameUIPopup popup) => Current.pinned.Add(popup);

    public static void UnpinVisible(GameUIPopup popup) => Current.pinned.Remove(popup);

    /// <summary>At the start of a match nothing is kept visible.</summary>
    public static void ResetMatchEntryUiGates() => Current.pinned.Clear();

    public static bool MustStayActive(GameUIPopup popup) => popup.IsOpen || Current.pinned.Contains(popup);

    static void Hide(GameUIPopup popup)
    {
        if (!MustStayActive(popup))
            popup.Active = false;
    }
}
