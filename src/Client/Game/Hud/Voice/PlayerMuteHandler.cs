/*
 * Shows and changes whether one seat's player is muted on this device. Initialize ties the button
 * to a user id and takes over the mute that GameManager knows, and a press flips it through
 * ToggleMute. Both go through SetMute, which keeps the red strike, isMute and GameManager in step.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The microphone on a seat's card. It lights up while that player talks, and a press silences them on this device.</summary>
public sealed class PlayerMuteHandler : Pressable
{
    const float Side = 52;

    /// <summary>Room around it that still takes a press.</summary>
    const float Reach = 8;

    sealed class Strike : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Outline(Area, Look.Red, 5, Side / 2);
            painter.Line(new Vector2(Side * 0.2f), new Vector2(Side * 0.8f), Look.Red, 6);
        }

        protected override Rect DrawnArea => Area.Grown(4);
    }

    readonly Strike muteLineObject = new() { Active = false, Place = Place.Fill() };
    string userId = "";

    public PlayerMuteHandler()
    {
        Width = Side;
        Height = Side;
        Add(Mic, muteLineObject);
    }

    public MicAnimation Mic { get; } = new();

    public bool isMute { get; private set; }

    public void Initialize(string? seatUserId, bool isVoiceOn)
    {
        userId = seatUserId ?? "";
        Interactable = isVoiceOn;
        Pressed = ToggleMute;
        // With voice off SetMute isn't called below, so a strike left from an earlier Initialize
        // must be hidden here.
        muteLineObject.Active = false;
        if (isVoiceOn)
            SetMute(GameManager.IsPlayerLocallyMuted(userId));
    }

    public void ToggleMute() => SetMute(!isMute);

    public void SetMute(bool isMuted)
    {
        muteLineObject.Active = isMute = isMuted;
        // A seat without a user id only changes its look; there is nobody to store a mute for.
        if (!string.IsNullOrWhiteSpace(userId))
            GameManager.Mute(userId, isMuted);
    }

    protected override bool Covers(Vector2 point) => Area.Grown(Reach).Contains(point);
}
