using System.Numerics;

namespace Brelta.Client;

/// <summary>The player's own die in a tray, and how many rolls are left. It pulses while it waits for a tap.</summary>
public sealed class ChallengesDice : Node
{
    public const float Side = 204;

    const double TossDuration = 1.2, TumbleDuration = 0.9;

    public readonly TextPrefab diceCountText = new(fontSize: Look.Body) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };

    readonly DiceFace diceUI = new() { Shown = 5 };
    readonly Node readyShakeRoot = new() { Place = Place.Fill(24) };
    readonly Action roll;
    Tween? readyShake;
    int diceCount;

    public ChallengesDice(Action roll)
    {
        this.roll = roll;
        readyShakeRoot.Add(diceUI);
        Add(readyShakeRoot, new Card(diceCountText) { Padding = 0, Body = Tone.Red.Body, Radius = 28, Blocks = false, Place = Place.BottomCenter(104, 56, y: -34) });
        Blocks = true;
    }

    public bool IsClickable { get; private set; }

    public int Face => diceUI.Shown;

    /// <summary>Dresses the die as the player's own; without a look it stays as it is.</summary>
    public void UpdateUI(DiceConfig? config) => diceUI.Skin = config ?? diceUI.Skin;

    public void SetMinigameState(int count, bool canClick, bool isPathCompleted, bool isEventFinished)
    {
        diceCount = count;
        var hasDice = count > 0;
        Active = !isPathCompleted && (hasDice || !isEventFinished);
        Grey = !hasDice;
        diceCountText.SetText(LocalizationManager.FormatNumber(Math.Max(0, count)));
        IsClickable = canClick && hasDice && !isPathCompleted;
        UpdateReadyShake(IsClickable && ActiveInTree);
    }

    /// <summary>Has the die turn until <see cref="PlayTossAsync"/> tells it the face, or none comes.</summary>
    public void AwaitFace() => diceUI.Spin();

    public void StopWaiting() => diceUI.StopSpinning();

    public async Task PlayTossAsync(int face)
    {
        if (face is < 1 or > 6)
            return;
        diceUI.Tumble(face, TumbleDuration);
        await Seconds(TossDuration);
    }

    /// <summary>Rolls as soon as the die is touched, without waiting for the finger to leave it.</summary>
    protected override void OnTouched(Touch touch) => HandleClick();

    void HandleClick()
    {
        if (!ServiceLocator.Get<AllData>().IsEnough(diceCount, 1))
            Toast.Error("challenge.no_dice", ChallengesGamePopup.ToastHold);
        else if (IsClickable)
            roll();
    }

    protected override void OnEnabled() => UpdateReadyShake(IsClickable);

    protected override void OnDisabled() => UpdateReadyShake(false);

    void UpdateReadyShake(bool shouldShake)
    {
        if (shouldShake && readyShake is { IsRunning: true })
            return;
        readyShake?.Kill();
        readyShakeRoot.Scale = Vector2.One;
        if (shouldShake)
            readyShake = readyShakeRoot.ScaleTo(1.08f, 0.5, Ease.InOutSine).Repeat(how: Loop.Yoyo);
    }

    protected override Rect DrawnArea => Area.Grown(30);

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area, 48, 30, Look.Shadow);
        painter.Fill(Area, Tone.Gold.Body, 48);
    }
}
