/*
 * Finds out whether the microphone may be used and passes the answer on. CheckPermission either
 * sees that permission is already there or awaits the microphone's question, and both ways end in
 * Take. Take first publishes the answer through HasPermission and then writes the preferences. The
 * static event and the property's setter reach the same host-owned Listeners, so a subscriber
 * needs no reference to the node that asked.
 */
namespace Brelta.Client;

/// <summary>Asks for the microphone when the player wants to talk, and remembers a no.</summary>
public sealed class PermissionCtrl : Node
{
    public const string VoiceDontAskAgainKey = "VoicePermissionDontAskAgain";

    sealed class Listeners
    {
        public Action<bool>? All;
    }

    /// <summary>Looks at once, without asking.</summary>
    public bool autoStart;

    bool hasPermission;

    static Microphone Microphone => Host.Own<Microphone>();

    /// <summary>Told every answer, also one that changes nothing.</summary>
    public static event Action<bool> MicrophonePermissionCallback
    {
        add => Host.Own<Listeners>().All += value;
        remove => Host.Own<Listeners>().All -= value;
    }

    public bool HasPermission
    {
        get => hasPermission;
        set
        {
            // Listeners run before the field changes, so one that reads HasPermission during the
            // call still sees the previous answer.
            Host.Own<Listeners>().All?.Invoke(value);
            hasPermission = value;
        }
    }

    public static bool CheckHasPermission() => Microphone.IsGranted;

    [Spare]
    public static bool IsDontAskAgainSelected => Preferences.Current.GetInt(VoiceDontAskAgainKey) == 1;

    protected override void OnCreated()
    {
        if (autoStart)
            HasPermission = CheckHasPermission();
    }

    public void CheckPermission() => Run(async () =>
    {
        if (CheckHasPermission())
        {
            // No question is needed, but listeners still get their answer: VoiceChatToggle
            // switches on only when it arrives.
            Take(MicrophoneAnswer.Granted);
            return;
        }

        Log.Info(nameof(PermissionCtrl), "Microphone permission request");
        var answer = await Microphone.Ask();
        Log.Info(nameof(PermissionCtrl), $"Microphone permission: {answer}");
        Take(answer);
    });

    void Take(MicrophoneAnswer answer)
    {
        HasPermission = answer == MicrophoneAnswer.Granted;
        // Only DeniedAndDontAskAgain stores 1; a later grant or plain denial sets it back to 0.
        Preferences.Current.Set(VoiceDontAskAgainKey, answer == MicrophoneAnswer.DeniedAndDontAskAgain ? 1 : 0);
        if (!HasPermission)
            Preferences.Current.Set(VoiceChatToggle.AudioPrefKey, 0);
        AnalyticsManager.Instance?.LogOnboardingStepForSession(7, answer switch
        {
            MicrophoneAnswer.Granted => "voice_permission:granted",
            MicrophoneAnswer.Denied => "voice_permission:denied",
            _ => "voice_permission:denied_dont_ask_again",
        });
    }
}
