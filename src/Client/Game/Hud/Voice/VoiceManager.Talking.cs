namespace Brelta.Client;

// The own microphone.
public sealed partial class VoiceManager
{
    bool voiceSuspendedForAppPause;

    /// <summary>The player talks.</summary>
    [Spare]
    public bool isVoiceEnable { get; private set; }

    /// <summary>The microphone was plugged out while the player talks.</summary>
    public bool IsCutOff => client.Recorder.IsCutOff;

    /// <summary>False when no microphone opens.</summary>
    public Task<bool> EnableVoice()
    {
        isVoiceEnable = true;
        RejoinRoom();
        return PermissionCtrl.CheckHasPermission() ? client.Recorder.Start() : Task.FromResult(false);
    }

    public void DisableVoice()
    {
        isVoiceEnable = false;
        client.Recorder.Stop();
    }

    protected override void OnPaused()
    {
        voiceSuspendedForAppPause = true;
        DisableVoice();
    }

    /// <summary>The pause has released the button, so the microphone stays shut until the next press.</summary>
    protected override void OnResumed()
    {
        if (!voiceSuspendedForAppPause)
            return;
        voiceSuspendedForAppPause = false;
        ReconnectVoice();
    }
}
