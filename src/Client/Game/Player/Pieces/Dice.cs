using System.Numerics;

namespace Brelta.Client;

/// <summary>A seat's die in its tray. It shows the face it is told and reports taps; it never decides a result.</summary>
public class Dice : Node
{
    const float TrayWidth = 220;
    const double TossSeconds = 1.2;

    /// <summary>How long it tumbles. Then it lies still long enough to be read, for some rolls are acted on at once.</summary>
    const double TumbleSeconds = 0.9;
    const double LateResultSeconds = 0.6;
    const double dicePlaceOpenDuration = 0.3, dicePlaceCloseDuration = 0.2;
    const double holderShakeHalfCycle = 0.15, holderCloseDuration = 0.2;
    const float holderShakeStrength = 12;
    const string TrayMotion = "tray";
    const string HolderMotion = "holder";

    readonly Node diceHolderTransform = new() { Place = Place.Fill(17) };
    readonly DiceFace diceObject = new();
    readonly Image dicePonterObj = new("point-up") { Place = Place.Anchored(0.74f, 0.91f, 90, 90), Active = false };
    Action? onDiceClicked;
    Timer? lateClosing;
    int tosses;

    public Dice()
    {
        Place = Place.Center(TrayWidth, TrayWidth);
        Scale = Vector2.Zero;
        Add(diceHolderTransform, dicePonterObj);
        diceHolderTransform.Add(diceObject);
    }

    /// <summary>The last face tossed, -1 for none. The seat clears it when the face is spent.</summary>
    public int LastValue { get; set; } = -1;

    public bool IsClickable => Pressed is not null;

    /// <summary>It takes a tap from now on.</summary>
    public event Action? Offered;

    /// <summary>The tray is open: the seat's die is in play.</summary>
    public bool IsDicePlaceActive { get; private set; }

    public bool IsRolling => tosses > 0;

    /// <summary>The seat's colour, which the tray wears.</summary>
    public Color Color { get; set { field = value; Redraw(); } } = Look.Gold;

    /// <summary>Null leaves the plain one.</summary>
    public void UpdateUI(DiceConfig? config) => diceObject.Skin = config ?? diceObject.Skin;

    public void Initialize(Action onClick) => onDiceClicked = onClick;

    [Spare]
    public void ClickOnDice() => Pressed?.Invoke();

    public static int GetRandTossIndex() => Host.Random.Next(1, 7);

    /// <summary>Any of the other five faces.</summary>
    public static int GetRandTossIndexExcluding(int excludeFace)
    {
        if (excludeFace is < 1 or > 6)
            return GetRandTossIndex();
        var drawn = Host.Random.Next(1, 6);
        return drawn < excludeFace ? drawn : drawn + 1;
    }

    /// <summary>Answers the tap at once, while the face is still on its way. <see cref="TossDice"/> goes on from there.</summary>
    public void AwaitFace() => diceObject.Spin();

    /// <summary>Tumbles, ends with this face, and then goes on.</summary>
    public void TossDice(int newFaceIndex, Action onFinishToss)
    {
        LastValue = newFaceIndex;
        tosses++;
        // A turn that ran out has cleared its die away already. What it rolls all the same is still seen.
        if (!IsDicePlaceActive || lateClosing is { IsPending: true })
        {
            ActiveDicePlace(true);
            lateClosing = After(TossSeconds + LateResultSeconds, () => ActiveDicePlace(false));
        }

        diceObject.Tumble(newFaceIndex, TumbleSeconds);
        After(TossSeconds, () =>
        {
            tosses--;
            onFinishToss();
        });
    }

    /// <summary>Lies there with a face that was rolled while nobody looked.</summary>
    public void ShowFace(int rolled)
    {
        LastValue = rolled;
        diceObject.StopSpinning();
        diceObject.Shown = Math.Clamp(rolled, 1, 6);
        ActiveDicePlace(true);
    }

    /// <summary>Opens or closes the tray, but never over a rolling die.</summary>
    public void ActiveDicePlace(bool isActive)
    {
        lateClosing?.Cancel();
        if (!isActive && IsRolling)
        {
            lateClosing = After(LateResultSeconds, () => ActiveDicePlace(false));
            return;
        }

        if (IsDicePlaceActive == isActive)
            return;
        diceObject.StopSpinning();
        IsDicePlaceActive = isActive;
        Host.Tweens.Kill(this, TrayMotion);
        this.ScaleTo(isActive ? 1 : 0, isActive ? dicePlaceOpenDuration : dicePlaceCloseDuration).Named(TrayMotion);
    }

    /// <summary>Takes a tap from now on, or none any more.</summary>
    /// <param name="withHandPointer">Asks for it too, with a pointing hand and a die that can't keep still.</param>
    public void ActiveDiceClick(bool isActive, bool withHandPointer = true)
    {
        if (isActive)
            diceObject.StopSpinning();
        Pressed = isActive ? onDiceClicked : null;
        AskForTap(isActive && withHandPointer);
        if (isActive)
            Offered?.Invoke();
    }

    void AskForTap(bool asks)
    {
        if (dicePonterObj.Active == asks)
            return;
        dicePonterObj.Active = asks;
        Host.Tweens.Kill(diceHolderTransform, HolderMotion);
        if (asks)
        {
            new Sequence(diceHolderTransform)
                .Add(diceHolderTransform.MoveTo(new Vector2(-holderShakeStrength, 0), holderShakeHalfCycle, Ease.InOutSine))
                .Add(diceHolderTransform.MoveTo(new Vector2(holderShakeStrength, 0), holderShakeHalfCycle, Ease.InOutSine))
                .Repeat().Named(HolderMotion);
        }
        else
        {
            diceHolderTransform.MoveTo(Vector2.Zero, holderCloseDuration).Named(HolderMotion);
        }
    }

    /// <summary>The hand that asks for the tap looks out over the edge.</summary>
    protected override bool Covers(Vector2 point) => base.Covers(point) || IsSeenAt(dicePonterObj, point);

    protected override Rect DrawnArea => base.DrawnArea.Grown(30);

    protected override void Draw(Painter painter) => painter.Kept((nameof(Dice), Color), DrawnArea, () =>
    {
        painter.Shadow(Area, 48, 30, Look.Shadow);
        painter.Fill(Area, new Brush(Color, Color.Mix(Color, Look.Ink, 0.25f)), 48);
    });
}
