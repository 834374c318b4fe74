namespace Brelta.Client;

/// <summary>All that a scene needs to show screens. Every scene has one, in front of its own things.</summary>
public sealed class SceneUI : Node
{
    /// <summary>The layer of error dialogs, and of what the back key asks while one may be open: the newest of them is in front.</summary>
    public const int DialogLayer = 2;

    public SceneUI()
    {
        var popups = new PopupUICanves();
        // Loading covers every popup, and an error is read over any loading.
        popups.GetLayerParent(GameUILayer.TopOverlay).Add(
            new LoadingPopup { Layer = 1 }, new ErrorPopup { Layer = DialogLayer }, new ErrorPopup_Connection { Layer = DialogLayer },
            new ErrorHandler { Layer = 3 }, new TextCautionNotif { Layer = 3 });
        Add(new PanelUICanves(), popups, new ClientCoordinator());
    }
}
