/*
 * Fades one node through its Alpha, with both directions meeting in Fade, which replaces whatever
 * tween the node still has before it starts a new one in real time.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Fades a part in and out where it stands.</summary>
public sealed class AnimationInfoPanel(Node fadeTarget)
{
    public const double fadeInDuration = 0.25, fadeOutDuration = 0.2;

    public void PlayFadeIn(Action? onComplete = null)
    {
        fadeTarget.Alpha = 0;
        Fade(1, fadeInDuration, Ease.OutCubic, onComplete);
    }

    public void PlayFadeOut(Action? onComplete = null) => Fade(0, fadeOutDuration, Ease.InCubic, onComplete);

    void Fade(float alpha, double seconds, Ease ease, Action? onComplete)
    {
        // A fade may cut off another tween of the same node; the scale is put back to one because
        // a stopped scaling could leave it halfway.
        Host.Current.Tweens.Kill(fadeTarget);
        fadeTarget.Scale = Vector2.One;
        fadeTarget.FadeTo(alpha, seconds, ease).OnRealTime().Then(() => onComplete?.Invoke());
    }
}
