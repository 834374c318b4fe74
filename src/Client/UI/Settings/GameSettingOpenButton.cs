namespace Brelta.Client;

/// <summary>The button beside the board that opens the settings.</summary>
public sealed class GameSettingOpenButton : IconButton
{
    public GameSettingOpenButton() : base("gear", Tone.White) => Pressed = OnClicked;

    static void OnClicked() => ClientCoordinator.Instance?.OpenPopup<GameSettingPopup>();
}
