namespace Brelta.Client;

/// <summary>All that a scene needs to show screens. Every scene has one, in front of its own things.</summary>
public sealed class SceneUI : Node
{
    public SceneUI()
    {
        var popups = new PopupUICanves();
        popups.GetLayerParent(GameUILayer.TopOverlay).Add(new LoadingPopup(), new ErrorPopup(), new ErrorPopup_Connection(), new ErrorHandler(), new TextCautionNotif());
        Add(new PanelUICanves(), popups, new ClientCoordinator());
    }
}
