/*
 * Plays the paying of a tax in two halves. PlayOpenAnimation pops up the closed envelope, brings
 * in a hand and swaps in the open envelope with the amount; PlayCloseAnimation shrinks the closed
 * envelope while a hand with a banknote fades out, then calls back. Both begin with
 * ResetAnimation, which kills the sequence kept in steps, so that one half never runs over the
 * other.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>An envelope arrives, a hand opens it, and takes the money with it. It runs in real time, like the turn.</summary>
sealed class AnimationTileTaxPanel : Node
{
    const float StageHeight = 360;
    const float HandSize = 190;
    const double UnsealSeconds = 0.12;

    public double durationAnimation = 0.3;
    public double delayAnimation = 0.2;
    public double delayBeforeCloseAnimation = 0.35;

    /// <summary>
    /// Where the hand rests once the envelope is open, and where the paying hand sets off.
    /// </summary>
    static readonly Vector2 openHand = new(150, 40);
    static readonly Vector2 closedHand = new(320, 130);

    readonly TaxEnvelope openEnvelope = new(isOpen: true);
    readonly TaxEnvelope closedEnvelope = new(isOpen: false);
    readonly Image hand = new("raised-hand") { Place = Place.Center(HandSize, HandSize), Turn = -60 };
    readonly Image payingHand = new("raised-hand") { Place = Place.Center(HandSize, HandSize), Turn = -60 };
    Tween? steps;

    public AnimationTileTaxPanel()
    {
        Height = StageHeight;
        Direction = Direction.LeftToRight;
        payingHand.Add(new Image("banknote") { Place = Place.Center(120, 120, 0, -20), Turn = 45 });
        Add(openEnvelope, closedEnvelope, hand, payingHand);
        ResetAnimation();
    }

    void ResetAnimation()
    {
        steps?.Kill();
        // Leaves closedEnvelope alone, since both halves turn it on themselves.
        openEnvelope.Active = hand.Active = payingHand.Active = false;
    }

    public void PlayOpenAnimation(int amount)
    {
        ResetAnimation();
        openEnvelope.Amount = amount;
        closedEnvelope.Active = true;
        closedEnvelope.Scale = Vector2.Zero;
        closedEnvelope.Turn = -8;
        // With the default times the envelope grows until 0.3 s and the hand sets off at 0.5 s. At
        // 0.3 + 0.2 + 0.12 = 0.62 s the hand is fully visible, the envelope is straight and the
        // two envelopes swap, while the hand moves on until 0.8 s.
        steps = new Sequence(this)
            .Add(closedEnvelope.ScaleTo(1, durationAnimation, Ease.OutBack))
            .Wait(delayAnimation)
            .Call(() =>
            {
                hand.Active = true;
                hand.Offset = closedHand;
                hand.Alpha = 0;
            })
            .Add(hand.MoveTo(openHand, durationAnimation, Ease.OutBack))
            .With(hand.FadeTo(1, UnsealSeconds))
            .With(closedEnvelope.TurnTo(0, UnsealSeconds))
            .CallAt(durationAnimation + delayAnimation + UnsealSeconds, () => (closedEnvelope.Active, openEnvelope.Active) = (false, true))
            .OnRealTime();
    }

    public void PlayCloseAnimation(Action taken)
    {
        ResetAnimation();
        payingHand.Active = true;
        payingHand.Offset = openHand;
        payingHand.Alpha = 1;
        closedEnvelope.Active = true;
        // Scale and turn are set anew because an opening that was cut short leaves the envelope
        // small or tilted, and an earlier closing leaves it at scale zero.
        closedEnvelope.Scale = Vector2.One;
        closedEnvelope.Turn = 0;
        steps = new Sequence(this)
            .Wait(delayBeforeCloseAnimation)
            .Add(payingHand.MoveTo(closedHand, durationAnimation))
            .With(payingHand.FadeTo(0, durationAnimation, Ease.InCubic))
            .With(closedEnvelope.ScaleTo(0, durationAnimation, Ease.InBack))
            .OnRealTime()
            .Then(() =>
            {
                closedEnvelope.Active = false;
                taken();
            });
    }
}
