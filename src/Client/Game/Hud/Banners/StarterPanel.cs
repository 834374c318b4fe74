/*
 * Plays the opening of a match as a chain on one banner: fall in, sound, punch, short hold, then
 * Close, which lets it fall out below. bannerSequence holds the part that is running and
 * bannerExitRunning tells whether that is the way out. Open and Close read both to decide whether
 * a call counts, and the popup itself closes only after the banner has left.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Opens a match: a banner falls in, waits a moment and falls on. It holds nobody up.</summary>
public sealed class StarterPanel : GameUIPopup
{
    readonly Node startBanner = new Banner();
    Sequence? bannerSequence;
    bool bannerExitRunning;

    public float bannerEnterDuration = 0.5f;
    public float bannerExitDuration = 0.8f;
    public float bannerEnterOffsetY = 420;
    public float bannerExitOffsetY = 420;
    public float bannerScreenEdgePadding = 24;
    public float bannerPunchScale = 0.12f;
    public float bannerPunchDuration = 0.28f;
    public int bannerPunchVibrato = 8;
    public float bannerPunchElasticity = 0.85f;
    public float bannerHoldAfterPunch = 0.35f;

    public StarterPanel()
    {
        // The banner brings its own movement and sound, so those of the popup are switched off.
        openWithAnimation = activeByAnimation = playSoundForOpenAndClose = false;
        Add(startBanner);
    }

    /// <summary>From its place until it is out of sight.</summary>
    Vector2 Travel => new(0, Math.Max(Math.Max(bannerEnterOffsetY, bannerExitOffsetY), bannerScreenEdgePadding + (ScreenRect.Height + startBanner.Size.Y) / 2));

    public override void Open()
    {
        // Opening again during the entrance or the hold changes nothing. During the exit, or after
        // it, the flag is still true, so the banner starts over from the top.
        if (bannerSequence is not null && !bannerExitRunning)
            return;
        bannerSequence?.Kill();
        bannerExitRunning = false;
        base.Open();
        PlayBannerSequence();
    }

    void PlayBannerSequence()
    {
        // Starts one Travel above the centre and later leaves by one Travel below. With a screen
        // height of 1920 and a banner of 230, that is 24 + (1920 + 230) / 2 = 1099, which
        // outweighs the 420 of the two offsets.
        startBanner.Offset = -Travel;
        bannerSequence = new Sequence(this);
        // With the default durations, Close comes after 0.5 + 0.28 + 0.35 = 1.13 seconds, and the
        // exit adds 0.8.
        bannerSequence
            .Add(startBanner.MoveTo(Vector2.Zero, bannerEnterDuration, Ease.OutCubic))
            .Call(() => AudioManager.Play("Start"))
            .Add(startBanner.PunchScale(bannerPunchScale, bannerPunchDuration, bannerPunchVibrato, bannerPunchElasticity))
            .Wait(bannerHoldAfterPunch)
            .Call(Close)
            .OnRealTime();
    }

    /// <summary>Lets the banner fall from where it is.</summary>
    public override void Close()
    {
        if (bannerExitRunning || !IsOpen)
            return;
        bannerExitRunning = true;
        bannerSequence?.Kill();
        // An early Close can interrupt the punch, which would leave the banner at an odd size.
        startBanner.Scale = Vector2.One;
        bannerSequence = new Sequence(this).Add(startBanner.MoveTo(Travel, bannerExitDuration, Ease.InCubic));
        bannerSequence.OnRealTime().Then(base.Close);
    }

    sealed class Banner : Node
    {
        const float Letters = 110;

        public Banner()
        {
            Place = Place.Center(840, 230);
            Add(new Row
            {
                Along = Align.Center,
                Gap = 36,
                Children = [new Image("die") { Width = 130, Height = 130 }, new TextPrefab("game.start", Letters) { Weight = Weight.Bold, Color = Color.White, Shadow = Tone.Gold.Edge }, new Image("die") { Width = 130, Height = 130 }],
            });
        }

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 14)), 64, 50, Look.Shadow);
            painter.Fill(Area, Tone.Gold.Edge, 64);
            // Ends 12 short of the bottom, so the edge colour beneath shows there as a rim.
            painter.Fill(Area with { Height = Size.Y - 12 }, Tone.Gold.Body, 64);
            painter.Outline(new Rect(14, 14, Size.X - 28, Size.Y - 40), Color.White.Fade(0.6f), 5, 50);
        }

        protected override Rect DrawnArea => Area.Grown(70);
    }
}
