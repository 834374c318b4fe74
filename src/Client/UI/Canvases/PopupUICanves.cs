using System.Numerics;

namespace Brelta.Client;

/// <summary>The three layers in which a scene shows its popups, in front of its panels.</summary>
public sealed class PopupUICanves : Node
{
    /// <summary>Lit tiles rise above the popups of the match, but stay below the top overlay.</summary>
    public const int TileHighlightSortingOrder = 15;

    public const string BoardCanvasName = "BoardCanvas", GameUICanvasName = "UICanvas", TopOverlayCanvasName = "TopPopupsCanvas";

    readonly Node board, gameUI, topOverlay;

    public PopupUICanves()
    {
        board = Add(new Node { Name = BoardCanvasName, Layer = 0 });
        gameUI = Add(new Node { Name = GameUICanvasName, Layer = 10 });
        topOverlay = Add(new Node { Name = TopOverlayCanvasName, Layer = 20 });
    }

    public static PopupUICanves? instance => Single<PopupUICanves>.Current;

    protected override void OnCreated() => Single<PopupUICanves>.Replace(this);

    public Node GetLayerParent(GameUILayer layer) => layer switch
    {
        GameUILayer.Board => board,
        GameUILayer.TopOverlay => topOverlay,
        _ => gameUI,
    };

    public Node GetPopupParent() => gameUI;

    public bool IsBoardHudCanvasDrawable => IsDrawable(board);

    public bool IsTopOverlayDrawable => IsDrawable(topOverlay);

    static bool IsDrawable(Node layer) => layer.ActiveInTree && layer.Scale != Vector2.Zero;

    /// <summary>Whatever has hidden a layer, it is seen again.</summary>
    public void EnsureHudCanvasesReady()
    {
        foreach (var layer in new[] { board, gameUI, topOverlay }.Where(layer => !IsDrawable(layer)))
            (layer.Active, layer.Scale) = (true, Vector2.One);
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
