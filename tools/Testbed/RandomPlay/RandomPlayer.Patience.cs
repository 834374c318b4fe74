using System.Collections.Concurrent;
using System.Reflection;
using Brelta.Client;

namespace Brelta.Testbed;

// Nobody waits for long in front of a screen that only seems to be free, nor behind a loading that can't end.
sealed partial class RandomPlayer
{
    const double MaxLoadingSeconds = 15;

    /// <summary>A second, and the moment in which a loading darkens or goes.</summary>
    const double MaxCoverSeconds = 1.3;

    /// <summary>Before the card that explains the pawn a newcomer watches the die come to rest.</summary>
    const double MaxRollSeconds = 2.5;

    /// <summary>Many runs play at once.</summary>
    static readonly ConcurrentDictionary<Type, bool> drawingTypes = [];

    Node? cover;
    double coverSince;
    double? loadingSince;

    /// <summary>Once a frame. On a dead line only connecting, and the way back into a match, have limits of their own.</summary>
    void Watch()
    {
        Game.TakeThread();
        // One that goes and comes lets presses through in between.
        if (cover is not null && InvisibleCover() != cover)
            cover = null;
        if (trouble is not (Trouble.Cut or Trouble.Silent) || LoadingPopup.Instance is not { IsVisible: true, IsShowingInGameReconnectLoading: false })
            loadingSince = null;
        else if (Now - (loadingSince ??= Now) > MaxLoadingSeconds)
            run.Fail($"{Game.Name} waits behind a loading that a dead line can't end.");
    }

    /// <summary>Something that nobody sees covers everything and takes the presses, though the line is sound.</summary>
    void LookForInvisibleCover(List<Target> targets)
    {
        var found = trouble == Trouble.None && targets.Count == 0 && Game.Clock.Scale > 0 ? InvisibleCover() : null;
        if (found != cover)
        {
            cover = found;
            coverSince = Now;
        }
        else if (found is not null && Now - coverSince > (TutorialManager.instance is null ? MaxCoverSeconds : MaxRollSeconds))
        {
            run.Fail($"{Game.Name} presses in vain for over a second: an invisible {found.Name} of {found.FindAbove<Screen>()?.Name ?? Game.Scenes.Active} lies over everything.");
        }
    }

    /// <summary>Behind the banner that opens a match everybody waits, and sees why.</summary>
    Node? InvisibleCover() => Game.Input.NodeAt(Game.CanvasSize / 2) is { } node && node.Size == Game.CanvasSize && !IsSeen(node)
        && !(GameUICache.TryGet<StarterPanel>(out var banner) && banner.IsOpen) ? node : null;

    static bool IsSeen(Node node) => node.Active && node.Alpha > 0 && (Draws(node.GetType()) || node.Children.Any(IsSeen));

    static bool Draws(Type type) => drawingTypes.GetOrAdd(type, static type =>
        type.GetMethod("Draw", BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [typeof(Painter)])!.DeclaringType != typeof(Node));
}
