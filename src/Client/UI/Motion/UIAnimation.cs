using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// How the node in which it stands comes and goes, one motion each way. Without settings it pops up and shrinks away:
/// <c>card.Add(new UIAnimation())</c>.
/// </summary>
[Spare]
public sealed class UIAnimation : AbstractUIAnimation
{
    public enum UIAnimationType { ShakeScale, WorldMove, ChangeScale, LocalMove, RectLocalMove, FadeText, FadeImage, Rotate, ScrollVerticalJump, ScrollHorizontalJump }

    /// <summary>How the node comes, or how it goes.</summary>
    public sealed record Pass
    {
        public UIAnimationType Type { get; init; } = UIAnimationType.ChangeScale;
        public required Ease Ease { get; init; }

        /// <summary>Where a move or a scaling ends, in X the angle of a turn.</summary>
        public Vector2 Target { get; init; }

        /// <summary>The scale from which the scalings start.</summary>
        public Vector2 Default { get; init; }

        /// <summary>The end of a fade; for a jump the place in the list, from 0 at its foot or its beginning at the side to 1.</summary>
        public float EndValue { get; init; }

        public double Duration { get; init; }
        public double Delay { get; init; }
        public float Strength { get; init; } = 0.2f;
        public int Vibrato { get; init; } = 2;

        /// <summary>How many times, and in which way; <see cref="Tween.Endless"/> is never over.</summary>
        public int Rounds { get; init; } = 1;
        public Loop LoopType { get; init; }
    }

    public Pass Enter { get; set; } = new() { Ease = Ease.OutBack, Target = Vector2.One, EndValue = 1, Duration = 0.5 };

    public Pass Leave { get; set; } = new() { Ease = Ease.InBack, Default = Vector2.One, Duration = 0.4 };

    public bool killTweensOnPlay = true;

    public event Action? onEnterComplete;
    public event Action? onExitComplete;

    public void SetEnterDelay(double seconds) => Enter = Enter with { Delay = seconds };

    public override Task Play() => PlayEnter();

    public override Task Exit() => PlayExit();

    public void VoidPlayEnter() => Run(PlayEnter);

    public async Task PlayEnter()
    {
        await RunTween(Enter);
        onEnterComplete?.Invoke();
    }

    public async Task PlayExit()
    {
        await RunTween(Leave);
        onExitComplete?.Invoke();
    }

    /// <summary>Ends with the motion, also when that is cut off.</summary>
    public async Task RunTween(Pass pass)
    {
        var node = Parent!;
        if (killTweensOnPlay)
            Host.Tweens.Kill(node);
        // Before the delay, or it would be seen whole and then vanish.
        if (pass.Type is UIAnimationType.ChangeScale or UIAnimationType.ShakeScale)
            node.Scale = pass.Default;
        if (pass.Delay > 0)
            await RealSeconds(pass.Delay);
        await Begin(node, pass).With(pass.Ease).Repeat(pass.Rounds, pass.LoopType);
    }

    static Tween Begin(Node node, Pass pass) => pass.Type switch
    {
        UIAnimationType.ShakeScale => node.PunchScale(pass.Strength, pass.Duration, pass.Vibrato),
        UIAnimationType.WorldMove => node.MoveTo(node.OffsetAt(pass.Target), pass.Duration),
        UIAnimationType.LocalMove or UIAnimationType.RectLocalMove => node.MoveTo(pass.Target, pass.Duration),
        UIAnimationType.FadeText => (node as Label ?? node.Find<Label>() ?? node).FadeTo(pass.EndValue, pass.Duration),
        UIAnimationType.ScrollVerticalJump => Scroll(node, 1 - pass.EndValue, pass.Duration),
        UIAnimationType.ScrollHorizontalJump => Scroll(node, pass.EndValue, pass.Duration),
        UIAnimationType.FadeImage => node.FadeTo(pass.EndValue, pass.Duration),
        UIAnimationType.Rotate => node.TurnTo(pass.Target.X, pass.Duration),
        _ => node.ScaleTo(pass.Target, pass.Duration),
    };

    static Tween Scroll(Node node, float share, double seconds)
    {
        var list = (Scroller)node;
        return Tween.Value(list, list.Share, share, seconds, value => list.Share = value);
    }
}
