using System.Numerics;

namespace Brelta.Client;

/// <summary>The small endless motions of the home screen. They stand still while nobody can see them.</summary>
public sealed class HomeButtonsAnimation(Node onlineWifi, Node offlineWifi, Node exclamation) : Node
{
    /// <summary>Dialogs and the loading overlay tell nobody when they come and go.</summary>
    internal const double SecondsBetweenLooks = 0.5;

    readonly List<Tween> motions = [];

    internal static bool IsCovered => Host.IsPaused
        || ClientCoordinator.Instance is { OpenAddressablePopupCount: > 0 } or { TopPanel: not HomePanel }
        || LoadingPopup.Instance is { IsSeen: true }
        || ErrorPopup.Instance is { IsShowing: true }
        || ErrorPopup_Connection.Instance is { IsShowing: true };

    protected override void OnCreated()
    {
        AnimateOnline();
        AnimateOffline();
        Every(SecondsBetweenLooks, RestIfCovered);
    }

    void AnimateOnline() => Rock(onlineWifi, 30, 1);

    void AnimateOffline()
    {
        Rock(offlineWifi, 10, 0.6);
        motions.Add(new Sequence(this)
            .Add(exclamation.MoveTo(new Vector2(0, -15), 0.4, Ease.OutQuad))
            .With(exclamation.ScaleTo(new Vector2(1, 0.7f), 0.2, Ease.OutQuad))
            .Add(exclamation.ScaleTo(1, 0.2, Ease.OutBack))
            .Add(exclamation.MoveTo(Vector2.Zero, 0.4, Ease.InQuad))
            .Repeat());
    }

    /// <summary>From one side to the other and back, for ever.</summary>
    public void Rock(Node node, float degrees, double seconds)
    {
        Host.Tweens.Kill(node);
        node.Turn = -degrees;
        motions.Add(node.TurnTo(degrees, seconds, Ease.InOutSine).Repeat(how: Loop.Yoyo));
    }

    protected override void OnPaused() => RestIfCovered();

    protected override void OnResumed() => RestIfCovered();

    void RestIfCovered()
    {
        if (IsCovered)
            motions.ForEach(motion => motion.Pause());
        else
            motions.ForEach(motion => motion.Resume());
    }
}
