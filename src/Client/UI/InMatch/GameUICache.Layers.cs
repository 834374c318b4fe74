namespace Brelta.Client;

public sealed partial class GameUICache
{
    /// <summary>What belongs to a turn and goes when the turn has been decided, in this order.</summary>
    static readonly Type[] gameplayPanels =
    [
        typeof(TileLandBoughtPanel), typeof(TileLandUnBoughtPanel), typeof(TileTaxPanel), typeof(ChanceCardPanel),
        typeof(JailPanel), typeof(BreakJail), typeof(AuctionPanel), typeof(TileLoanPanel),
    ];

    /// <summary>Puts a popup in front of everything else in its layer.</summary>
    public static void BringToFront(GameUIPopup popup) => PlaceInLayer(popup, popup.UILayer);

    /// <summary>The open popups that lie over the darkened board, from back to front.</summary>
    public static IEnumerable<GameUIPopup> OpenCards =>
        PopupUICanves.instance?.GetLayerParent(GameUILayer.GameUI).Children.OfType<GameUIPopup>().Where(popup => popup is { IsOpen: true, Frame: not null }) ?? [];

    /// <summary>The open popup in front of the middle of something. The banner that opens a match goes by itself.</summary>
    public static Popup? PopupOver(Node part) => Host.Current.Input.NodeAt(part.ScreenRect.Center, forPress: false) is { } top
        && (top as Popup ?? top.FindAbove<Popup>()) is { } popup and not (StarterPanel or GameUIPopup { IsOpen: false }) ? popup : null;

    public static void PlaceInLayer(GameUIPopup popup) => BringToFront(popup);

    public static void PlaceInLayer(Node node, GameUILayer layer) => PopupUICanves.instance?.PlaceInLayer(node, layer);

    [Spare]
    public static void PlaceInGameOverlay(Node node) => PlaceInLayer(node, node is GameUIPopup popup ? popup.UILayer : GameUILayer.GameUI);

    public static void CloseIfOpen<T>() where T : GameUIPopup => Current.CloseIfOpen(typeof(T));

    void CloseIfOpen(Type type)
    {
        if (TryGetCached(type) is { IsOpen: true } popup)
            popup.Close();
    }

    /// <summary>Closes what belongs to a turn: when its action is decided, before a game over, and before the board is brought up to date.</summary>
    public static void CloseGameplayPanels()
    {
        foreach (var type in gameplayPanels)
            Current.CloseIfOpen(type);
    }

    public static void CloseTileLoanPanel() => CloseIfOpen<TileLoanPanel>();
}
