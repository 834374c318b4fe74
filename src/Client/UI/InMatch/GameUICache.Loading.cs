namespace Brelta.Client;

public sealed partial class GameUICache
{
    /// <summary>The popups that are being made. Everybody who asks meanwhile waits for the same one.</summary>
    readonly Dictionary<Type, Task<GameUIPopup?>> loads = [];

    [Spare]
    public static bool HasInFlightAsyncAddressablesLoads => Current.loads.Count > 0;

    /// <summary>A popup is being made, or a match is being entered.</summary>
    [Spare]
    public static bool IsSyncAddressablesLoadUnsafe => HasInFlightAsyncAddressablesLoads || MatchFoundTransitionRunner.IsRunning
        || (ServiceLocator.TryGet<NetworkGameManager>(out var driver) && driver.onlineGameStartInFlight);

    /// <summary>The popup if it exists or the scene has brought one; none is made.</summary>
    [Spare]
    public static T? TryAdoptSceneInstance<T>() where T : GameUIPopup => (Current.TryGetCached(typeof(T)) ?? Current.Adopt(typeof(T))) as T;

    /// <summary>
    /// The popup of that class, made hidden if need be. Null when it cannot be had at once, as outside a match:
    /// callers go on without it, and it is there when they ask again.
    /// </summary>
    public static T? GetOrLoadSync<T>() where T : GameUIPopup
    {
        var load = GetOrLoadAsync<T>();
        return load.IsCompletedSuccessfully ? load.Result : null;
    }

    public static async Task<T?> GetOrLoadAsync<T>() where T : GameUIPopup => await Current.Load(typeof(T)) as T;

    /// <summary>Makes a popup ahead of its use.</summary>
    public static Task PrefetchAsync<T>() where T : GameUIPopup => GetOrLoadAsync<T>();

    public static Task PrefetchChancePanelAsync() => PrefetchAsync<ChanceCardPanel>();

    [Spare]
    public static Task PrefetchCoreGameplayPanelsAsync() => PrefetchChancePanelAsync();

    /// <summary>Makes the banner that opens a match while the door still hides the board.</summary>
    public static Task WarmStarterPanelInactiveAsync() => PrefetchAsync<StarterPanel>();

    public static async Task OpenStarterPanelAsync() => (await GetOrLoadAsync<StarterPanel>())?.Open();

    [Spare]
    public static void OpenStarterPanel() => Host.Run(OpenStarterPanelAsync);

    public static LoadingPopup? GetLoadingPopupForLegacyPanel() => ClientCoordinator.Instance?.OpenLoadingPopup() ?? LoadingPopup.Instance;

    /// <summary>The loading overlay, for a flow that outlives its screen.</summary>
    public static void OpenDynamicLoadingPanel() => GetLoadingPopupForLegacyPanel()?.Show(LoadingSource.Panel);

    public static void CloseDynamicLoadingPanel(bool hideWithDelay = true) => LoadingPopup.Instance?.Hide(LoadingSource.Panel, hideWithDelay);

    async Task<GameUIPopup?> Load(Type type)
    {
        if (sceneUnloadInProgress)
            return null;
        if ((TryGetCached(type) ?? Adopt(type)) is { } present)
            return present;
        if (PopupUICanves.instance is null)
            return null;
        if (IsSceneOnlyPopup(type))
        {
            Log.Error(nameof(GameUICache), $"{type.Name} belongs to the board: place it in the \"Game\" scene, it is never made on request.");
            return null;
        }

        if (loads.TryGetValue(type, out var underWay))
            return await underWay;
        var load = Make(type);
        if (load.IsCompleted)
            return await load;
        loads[type] = load;
        try
        {
            return await load;
        }
        finally
        {
            loads.Remove(type);
        }
    }

    static bool IsSceneOnlyPopup(Type type) => GameUILayerRegistry.GetDefaultLayer(type) == GameUILayer.Board;

    async Task<GameUIPopup?> Make(Type type)
    {
        Node? made = null;
        try
        {
            made = await Host.Current.Own<ScreenTemplates>().Make(type);
        }
        catch (Exception error)
        {
            Log.Error(nameof(GameUICache), error);
        }

        return FinishLoad(type, made);
    }

    /// <summary>Keeps the new popup, unless the scene has ended or brought one of the kind meanwhile.</summary>
    GameUIPopup? FinishLoad(Type type, Node? made)
    {
        var present = sceneUnloadInProgress ? null : TryGetCached(type) ?? Adopt(type);
        if (sceneUnloadInProgress || present is not null || made is not GameUIPopup popup || !type.IsInstanceOfType(made) || PopupUICanves.instance is null)
        {
            made?.Destroy();
            return present;
        }

        popup.Active = false;
        PlaceInLayer(popup);
        return cache[type.Name] = popup;
    }

    /// <summary>Takes over a popup that somebody placed in the scene.</summary>
    GameUIPopup? Adopt(Type type)
    {
        if (Host.Current.Scenes.Root?.FindAll<GameUIPopup>().FirstOrDefault(type.IsInstanceOfType) is not { } found)
            return null;
        HideFreshInstance(found);
        PlaceInLayer(found);
        cache[type.Name] = found;
        sceneAdopted.Add(found);
        return found;
    }
}
