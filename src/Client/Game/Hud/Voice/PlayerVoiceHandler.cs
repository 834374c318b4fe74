/*
 * Opens the microphone while a touch holds the button. OnTouched turns the press away or makes the
 * touch the holder, then starts two tasks: one opens the microphone, the other waits for the hold
 * to end. Every way out goes through ReleaseMic, which does nothing when there is no holder. Since
 * both tasks can outlive their press, they compare holder with their own touch before they
 * release.
 */
namespace Brelta.Client;

/// <summary>The button to talk to the others of the match. They hear the player for as long as it is held.</summary>
public sealed class PlayerVoiceHandler : IconButton
{
    readonly MicAnimation micAnimation = new() { Active = false, Floats = true, Place = Place.TopEnd(52, 52, -12, -22) };
    Tone restingTone = Tone.Grey;
    Action? onStartTalking, onStopTalking;
    /// <summary>
    /// Null counts as a yes: only an explicit false stops the press.
    /// </summary>
    Func<bool>? canUseVoice;
    bool voice_chat_enables_in_game_info = true;

    /// <summary>What holds the button down.</summary>
    Touch? holder;

    public PlayerVoiceHandler() : base("icon-microphone", Tone.Grey, ThisPlayerUI.ControlsHeight)
    {
        Active = false;
        Add(micAnimation);
    }

    public bool isActivated { get; private set; }

    public bool isHoldingMic => holder is not null;

    static VoiceManager? voiceMng => GameManager.Instance?.voiceMng;

    protected override bool Answers => Interactable;

    public void Initialize(Action onStart, Action onStop, bool isVoiceOn, Func<bool>? canUse, bool serverAllows)
    {
        // Must come before the callbacks are replaced, so that a running hold ends with the stop
        // action that belongs to its start.
        ReleaseMic();
        onStartTalking = onStart;
        onStopTalking = onStop;
        canUseVoice = canUse;
        voice_chat_enables_in_game_info = serverAllows;
        Interactable = isActivated = isVoiceOn;
    }

    public void WearBoard(BoardConfig board)
    {
        restingTone = board.Buttons ?? restingTone;
        Restyle(board.voiceIconSprite, restingTone);
    }

    protected override void OnTouched(Touch touch)
    {
        // The order decides what the player is told: the server's ban is announced even when voice
        // is switched off, while the later branches all need isActivated.
        if (!voice_chat_enables_in_game_info)
        {
            Tell("chat.voice_chat_currently_disabled");
        }
        else if (isActivated && canUseVoice?.Invoke() == false)
        {
            ServiceLocator.Get<ConnectionService>().NotifyInGameInteractionWhileDisconnected();
            ReleaseMic();
        }
        else if (isActivated && voiceMng is { IsOutOfReach: true })
        {
            Tell("chat.voice_chat_currently_disabled");
        }
        else if (isActivated && !isHoldingMic)
        {
            // Set before the tasks start, because ReleaseAtTheEndOf stops waiting as soon as
            // holder is a different touch.
            holder = touch;
            ShowTalking(true);
            onStartTalking?.Invoke();
            Run(() => OpenMicrophone(touch));
            Run(() => ReleaseAtTheEndOf(touch));
        }
    }

    async Task OpenMicrophone(Touch touch)
    {
        if (voiceMng is not { } voice || await Await(voice.EnableVoice()))
            return;
        Tell("chat.enable_voice_chat_need_allow");
        // The answer may come after this press has ended and another has begun, which must go on.
        if (holder == touch)
            ReleaseMic();
    }

    /// <summary>The pointer may wander off the button meanwhile, and end anywhere.</summary>
    async Task ReleaseAtTheEndOf(Touch touch)
    {
        await Until(() => touch.IsOver || holder != touch || voiceMng is { IsCutOff: true });
        if (holder != touch)
            return;
        // The holder is unchanged and the touch still down, so the microphone was cut off, and the
        // player is told why talking stops.
        if (!touch.IsOver)
            Tell("chat.enable_voice_chat_need_allow");
        ReleaseMic();
    }

    public void ReleaseMic()
    {
        if (!isHoldingMic)
            return;
        // Cleared first, so a stop action that calls ReleaseMic again returns at once.
        holder = null;
        ShowTalking(false);
        voiceMng?.DisableVoice();
        onStopTalking?.Invoke();
    }

    void ShowTalking(bool isTalking)
    {
        Recolor(isTalking ? Tone.Green : restingTone);
        micAnimation.Active = isTalking;
        micAnimation.ActiveMic(isTalking);
    }

    static void Tell(string key) => TextCautionNotif.instance?.Show(LocalizationManager.Get(key), 0.2f);

    /// <summary>Letting go is no click.</summary>
    protected override void OnPressed() { }

    protected override void OnDisabled() => ReleaseMic();

    protected override void OnPaused() => ReleaseMic();
}
