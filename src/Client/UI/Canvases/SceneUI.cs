namespace Brelta.Client;

/// <summary>All that a scene needs to show screens. Every scene has one, in front of its own things.</summary>
public sealed class SceneUI : Node
{
    /// <summary>The layer of error dialogs, and of what the back key asks while one may be open: the newest of them is in front.</summary>
    public const int DialogLayer = 2;

    readonly Node[] notices = [new ErrorHandler { Layer = 3 }, new TextCautionNotif { Layer = 3 }];

    public SceneUI()
    {
        PressGuard.Stand();
        PressKeys.Stand();
        var popups = new PopupUICanves();
        // Loading covers every popup, and an error is read over any loading.
        popups.GetLayerParent(GameUILayer.TopOverlay).Add(
            new LoadingPopup { Layer = 1 }, new ErrorPopup { Layer = DialogLayer }, new ErrorPopup_Connection { Layer = DialogLayer }, notices[0], notices[1]);
        Add(new PanelUICanves(), popups, new ClientCoordinator());
    }

    /// <summary>In a wide window the board takes the height, and notices stand higher, above its log.</summary>
    protected override void OnResized()
    {
        foreach (var notice in notices)
            notice.Place = Place.Anchored(0.5f, Size.X > Size.Y ? 0.17f : 0.3f, 0, 0);
    }
}
