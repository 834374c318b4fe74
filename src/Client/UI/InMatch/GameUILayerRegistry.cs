namespace Brelta.Client;

/// <summary>The layer in which a popup of the match stands unless it says otherwise.</summary>
public static class GameUILayerRegistry
{
    /// <summary>By class name, as screens are addressed everywhere; what is not listed belongs to <see cref="GameUILayer.GameUI"/>.</summary>
    static readonly Dictionary<string, GameUILayer> defaults = new()
    {
        ["MenuPanel"] = GameUILayer.Board,
        ["StarterPanel"] = GameUILayer.TopOverlay,
        ["DynamicLoadingPanel"] = GameUILayer.TopOverlay,
        ["GameOverPanel"] = GameUILayer.TopOverlay,
        ["GameOverPanel2Vs2"] = GameUILayer.TopOverlay,
        ["GameChatPanel"] = GameUILayer.TopOverlay,
        ["YouAreBorkePanel"] = GameUILayer.TopOverlay,
        ["GameSettingPopup"] = GameUILayer.TopOverlay,
        ["GameOthersProfilePopup"] = GameUILayer.TopOverlay,
        ["GameGroupProfilePopup_NonMemberView"] = GameUILayer.TopOverlay,
        ["GameConfirmationPopup"] = GameUILayer.TopOverlay,
        ["GameReportPopup"] = GameUILayer.TopOverlay,
    };

    /// <summary>What this game has changed or added.</summary>
    sealed class Registered : Dictionary<Type, GameUILayer>;

    [Spare]
    public static void Register<T>(GameUILayer layer) => Register(typeof(T), layer);

    [Spare]
    public static void Register(Type? type, GameUILayer layer)
    {
        if (type is not null)
            Host.Current.Own<Registered>()[type] = layer;
    }

    [Spare]
    public static GameUILayer Resolve(Node? node) => node is GameUIPopup popup ? popup.UILayer : GetDefaultLayer(node?.GetType());

    /// <summary>The layer of the class, else of the nearest class it derives from.</summary>
    public static GameUILayer GetDefaultLayer(Type? type)
    {
        for (; type is not null; type = type.BaseType)
        {
            if (Host.Current.Own<Registered>().TryGetValue(type, out var layer) || defaults.TryGetValue(type.Name, out layer))
                return layer;
        }

        return GameUILayer.GameUI;
    }
}
