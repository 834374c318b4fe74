/*
 * Keeps three things in agreement: the stored voice setting, the flag in GameState and the button.
 * LoadSettings brings them together on creation, and Toggle changes them on a press. Switching off
 * is immediate, while switching on waits for PermissionCtrl's event, whose handler then calls
 * SetState with the answer.
 */
namespace Brelta.Client;

/// <summary>Switches voice chat on or off, also in a running match. Switching it on asks for the microphone.</summary>
public sealed class VoiceChatToggle : Stack
{
    public const string AudioPrefKey = "VoiceSetting";

    const string Tag = "VoiceToggle";

    readonly GameState gameState = Host.Own<GameState>();
    readonly PermissionCtrl permissionCtrl = new();

    public VoiceChatToggle()
    {
        // The button's new value is ignored; Toggle decides by the stored setting.
        voiceButton = new Toggle(IsStoredOn) { Changed = _ => Toggle() };
        Add(permissionCtrl, voiceButton);
    }

    public Toggle voiceButton { get; }

    public static bool IsStoredOn => Stored == 1;

    /// <summary>
    /// Without a stored value this gives 1, so voice counts as on until something writes 0.
    /// </summary>
    static int Stored => Preferences.Current.GetInt(AudioPrefKey, 1);

    static PlatformID Platform => Environment.OSVersion.Platform;

    protected override void OnCreated()
    {
        Log.Info(Tag, $"Awake on {Platform}");
        LoadSettings();
    }

    public void LoadSettings()
    {
        // Missing permission overrules a stored 1, which is rewritten to 0 so that IsStoredOn
        // below reads false.
        if (!PermissionCtrl.CheckHasPermission())
        {
            Log.Info(Tag, "LoadSettings -> Android mic permission missing, forcing runtime state OFF");
            if (Stored != 0)
            {
                SaveSettings(false);
                Log.Info(Tag, "LoadSettings -> synced PlayerPrefs[VoiceSetting]=0 due to missing mic permission");
            }
        }

        SetState(IsStoredOn, save: false);
    }

    public void Toggle()
    {
        Log.Info(Tag, $"Toggle clicked. wasActive={IsStoredOn}, stored={Stored}, platform={Platform}");
        if (IsStoredOn)
        {
            SetState(false, save: true);
            return;
        }

        // Removing first keeps a single subscription when the button is pressed again before an
        // answer came; otherwise the handler would run twice.
        PermissionCtrl.MicrophonePermissionCallback -= OnMicrophonePermissionResult;
        PermissionCtrl.MicrophonePermissionCallback += OnMicrophonePermissionResult;
        permissionCtrl.CheckPermission();
    }

    void OnMicrophonePermissionResult(bool isGranted)
    {
        // One answer per request: the event also carries answers that other PermissionCtrl nodes
        // obtain, and those must not switch this setting.
        PermissionCtrl.MicrophonePermissionCallback -= OnMicrophonePermissionResult;
        if (isGranted)
            Log.Info(Tag, "Microphone permission granted, enabling voice setting.");
        // On a refusal this also puts the button back to off.
        SetState(isGranted, save: true);
        if (!isGranted)
            ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(LocalizationManager.Get("chat.enable_voice_chat_need_allow"));
    }

    public void SetState(bool isActive, bool save)
    {
        voiceButton.IsOn = gameState.IsVoiceChatActive = isActive;
        Log.Info(Tag, $"SetState -> isActive={isActive}, save={save}, gameState.isVoiceChatActive={gameState.IsVoiceChatActive}");
        if (save)
            SaveSettings(isActive);
        GameManager.Instance?.FollowVoiceSetting();
    }

    static void SaveSettings(bool isOn) => Preferences.Current.Set(AudioPrefKey, isOn ? 1 : 0);

    /// <summary>
    /// A request may still be open, and its answer must not reach a destroyed toggle.
    /// </summary>
    protected override void OnDestroyed() => PermissionCtrl.MicrophonePermissionCallback -= OnMicrophonePermissionResult;
}
