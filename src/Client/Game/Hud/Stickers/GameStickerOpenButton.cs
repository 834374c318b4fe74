namespace Brelta.Client;

/// <summary>Opens the stickers.</summary>
public sealed class GameStickerOpenButton : IconButton
{
    public GameStickerOpenButton() : base("cool", Tone.Blue, ThisPlayerUI.ControlsHeight) => Pressed = static () => GameManager.Instance?.thisPlayer?.OpenStickerPanel();
}
