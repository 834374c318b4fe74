namespace Brelta.Client;

/// <summary>Opens the stickers.</summary>
public sealed class GameStickerOpenButton : IconButton
{
    public GameStickerOpenButton() : base("cool", Tone.Blue, 124) => Pressed = static () => GameManager.Instance?.thisPlayer?.OpenStickerPanel();
}
