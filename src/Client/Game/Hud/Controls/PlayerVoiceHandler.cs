namespace Brelta.Client;

/// <summary>The button to talk to the others of the match. Without a server to meet at, it says that nobody can be heard.</summary>
public sealed class PlayerVoiceHandler : IconButton
{
    public PlayerVoiceHandler() : base("icon-microphone", Tone.Grey, ThisPlayerUI.ControlsHeight)
    {
        Active = false;
        Pressed = static () => TextCautionNotif.instance?.Show(LocalizationManager.Get("chat.voice_chat_currently_disabled"), 0.2f);
    }
}
