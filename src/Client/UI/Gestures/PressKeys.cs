namespace Brelta.Client;

/// <summary>
/// Return and Space: another way to tap what the player is to press next, which is the one green button of the screen in front, or at the
/// table the die or the pawn. Whatever guards a tap guards the key.
/// </summary>
sealed class PressKeys
{
    /// <summary>
    /// A key isn't aimed: whoever goes on pressing it means what was there before. So for this time nobody may have pressed any key, nor
    /// may anything have come or changed.
    /// </summary>
    const double Calm = 0.7;

    double lastPress = double.NegativeInfinity;

    public PressKeys()
    {
        Input.Confirmed += Press;
        Input.Typed += () => lastPress = Now;
        Input.Touched += () => lastPress = Now;
        // Keys belong to what one sees. A loading takes no focus, but what has taken it may still lie behind one.
        Input.IsHidden = (part, wasHidden) => wasHidden ? !IsInReach(part) : Screen.IsBehindAnother(part);
    }

    /// <summary>Begins to listen, once for all scenes.</summary>
    public static void Stand() => _ = Host.Current.Own<PressKeys>();

    static Input Input => Host.Current.Input;

    static double Now => Host.Current.Clock.Real;

    /// <summary>What they would tap now, if anything.</summary>
    public static Node? Target =>
        (ClientCoordinator.InFront is { } screen ? screen.KeyTarget : TutorialManager.instance?.KeyTarget ?? GameManager.Instance?.AwaitedTap) is { } node
        && IsInReach(node) ? node : null;

    /// <summary>Some buttons come in from outside the window, and the dark of the tutorial covers all but one.</summary>
    static bool IsInReach(Node node)
    {
        var (middle, window) = (node.ScreenRect.Center, Host.Current.CanvasSize);
        return new Rect(0, 0, window.X, window.Y).Contains(middle) && Input.NodeAt(middle, forPress: false)?.IsWithin(node) == true;
    }

    void Press()
    {
        if (Target is { } node && (node is Dice or Pawn || IsCalm(node)))
            Input.Tap(node);
    }

    bool IsCalm(Node node) => Now - Math.Max(lastPress, ((node as Button)?.Label ?? node).SeenSince) >= Calm;
}
