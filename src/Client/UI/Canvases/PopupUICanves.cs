using System.Numerics;

namespace Brelta.Client;

/// <summary>The three layers in which a scene shows its popups, in front of its panels.</summary>
public sealed class PopupUICanves : Node
{
    /// <summary>Lit tiles rise above the popups of the match, but stay below the top overlay.</summary>
    public const int TileHighlightSortingOrder = 15;

    public const string BoardCanvasName = "BoardCanvas", GameUICanvasName = "UICanvas", TopOverlayCanvasName = "TopPopupsCanvas";

    const int boardSortingOrder = 0, gameUISortingOrder = 10, topOverlaySortingOrder = 20;

    readonly Node boardLayerCanvas, gameUILayerCanvas, topOverlayLayerCanvas;

    public PopupUICanves()
    {
        boardLayerCanvas = Add(new Node { Name = BoardCanvasName, Layer = boardSortingOrder });
        gameUILayerCanvas = Add(new Node { Name = GameUICanvasName, Layer = gameUISortingOrder });
        topOverlayLayerCanvas = Add(new Node { Name = TopOverlayCanvasName, Layer = topOverlaySortingOrder });
    }

    public static PopupUICanves? instance => Single<PopupUICanves>.Current;

    protected override void OnCreated() => Single<PopupUICanves>.Replace(this);

    public Node GetLayerParent(GameUILayer layer) => layer switch
    {
        GameUILayer.Board => boardLayerCanvas,
        GameUILayer.TopOverlay => topOverlayLayerCanvas,
        _ => gameUILayerCanvas,
    };

    [Spare]
    public Node GetPopupParent() => gameUILayerCanvas;

    [Spare]
    public bool IsBoardHudCanvasDrawable => IsDrawable(boardLayerCanvas);

    [Spare]
    public bool IsTopOverlayDrawable => IsDrawable(topOverlayLayerCanvas);

    [Spare]
    static bool IsDrawable(Node layer) => layer.ActiveInTree && layer.Scale != Vector2.Zero;

    /// <summary>Whatever has hidden a layer, it is seen again.</summary>
    [Spare]
    public void EnsureHudCanvasesReady()
    {
        foreach (var layer in new[] { boardLayerCanvas, gameUILayerCanvas, topOverlayLayerCanvas }.Where(layer => !IsDrawable(layer)))
        {
            layer.Active = true;
            layer.Scale = Vector2.One;
        }
    }

    /// <summary>In front of everything that stands in the layer already.</summary>
    public void PlaceInLayer(Node node, GameUILayer layer)
    {
        var parent = GetLayerParent(layer);
        if (node.Parent == parent)
            node.SiblingIndex = parent.Children.Count - 1;
        else
            parent.Add(node);
    }
}
