namespace Brelta.Client;

/// <summary>The full screen on which the way into a match is played. It stays in front while the scenes change behind it.</summary>
public sealed class MatchFound_SlapDoorPopup : Popup
{
    const double InMatchMakingGOsHiddenDuration = 0.25;

    public MatchFound_SlapDoorPopup()
    {
        // Behind the door there is nothing to press any more.
        Blocks = true;
        Add(TransitionView);
    }

    public MatchFoundTransitionView TransitionView { get; } = new();

    public bool IsPersistedForSceneChange { get; private set; }

    /// <summary>Lets the door outlive its scene from now on.</summary>
    public void PersistAcrossSceneLoad()
    {
        if (IsPersistedForSceneChange)
            return;
        IsPersistedForSceneChange = true;
        Host.Scenes.Keep(this);
    }

    public void PrepareForTransition(MatchFoundTransitionMode mode)
    {
        PersistAcrossSceneLoad();
        TransitionView.PrepareHiddenLayout(mode);
    }

    /// <summary>Takes the door away. It has left its scene's coordinator, so nobody else does.</summary>
    public void FinishTransition() => Destroy();

    /// <summary>What the lobby showed while it searched shrinks away.</summary>
    public static async Task AnimateMagnifyingGlassOutAsync(params IEnumerable<Node?> searchingVisuals)
    {
        List<Tween> motions = [];
        foreach (var visual in searchingVisuals)
        {
            if (visual is not { IsDestroyed: false, ActiveInTree: true })
                continue;
            Host.Tweens.Kill(visual);
            motions.Add(visual.ScaleTo(0, InMatchMakingGOsHiddenDuration, Ease.InBack));
        }

        foreach (var motion in motions)
            await motion;
    }
}
