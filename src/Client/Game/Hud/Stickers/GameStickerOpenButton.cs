/*
 * Asks this player's object to open the sticker panel, and does nothing while there is none.
 */
namespace Brelta.Client;

/// <summary>Opens the stickers.</summary>
public sealed class GameStickerOpenButton : IconButton
{
    public GameStickerOpenButton() : base("cool", Tone.Blue, ThisPlayerUI.ControlsHeight) => Pressed = OnClicked;

    static void OnClicked() => GameManager.Instance?.thisPlayer?.OpenStickerPanel();
}
