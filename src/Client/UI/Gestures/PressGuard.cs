using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Stands in front of all scenes and takes the presses that were meant for what lay there before: the second half of a double click
/// whose first half has brought something else to light, and those on what has just come, moved or gone by itself.
/// </summary>
sealed class PressGuard : Node
{
    /// <summary>Systems take two presses within this time for one double click.</summary>
    const double DoubleClick = 0.5;

    /// <summary>Nobody reads and decides faster.</summary>
    const double Glance = 0.2;

    /// <summary>How long nobody may have pressed after a purchase until a press is a new one.</summary>
    const double Calm = 0.7;

    const float Reach = 60;

    /// <summary>What is deaf until when: a part of the scene, or else a place on the screen.</summary>
    readonly List<(Node? Part, Rect Place, double Until)> distrusted = [];

    /// <summary>The last press that got through, and what it was on.</summary>
    (Vector2 Position, double Time, Node? Target) last = (default, double.NegativeInfinity, null);

    double calmAt = double.NegativeInfinity;

    public PressGuard()
    {
        Blocks = true;
        BlocksOnlyPresses = true;
        Layer = int.MaxValue;
        Place = Place.TopStart(0, 0);
        Host.Scenes.Keep(this);
        Host.Input.Touched += Follow;
    }

    static PressGuard Instance => Host.Own<PressGuard>();

    double Now => Host.Clock.Real;

    /// <summary>Begins to listen, once for all scenes.</summary>
    public static void Stand() => _ = Instance;

    /// <summary>
    /// To be told of what comes or moves. It is deaf for a glance where the player expects it, as after their own press and in a match,
    /// and longer where it does so by itself.
    /// </summary>
    public static void Distrust(Node part) =>
        Instance.Distrust(part, default, Host.Input.IsHandling || part.FindAbove<GameUIPopup>() is not null ? Glance : DoubleClick);

    /// <summary>To be told of what is about to go by itself: who is just pressing one of its buttons doesn't mean what lies behind.</summary>
    public static void DistrustPlaceOf(Node part)
    {
        if (Host.Input.IsHandling)
            return;
        foreach (var button in part.FindAll<Node>().Where(node => node is { ActiveInTree: true, Pressed: not null }))
            Instance.Distrust(null, button.ScreenRect, DoubleClick);
    }

    /// <summary>Whoever presses on where they have just bought something buys nothing else, however long they go on.</summary>
    public static void AwaitCalm() => Instance.calmAt = Instance.Now + Calm;

    void Distrust(Node? part, Rect place, double seconds)
    {
        distrusted.RemoveAll(entry => entry.Until <= Now);
        distrusted.Add((part, place, Now + seconds));
    }

    void Follow()
    {
        var position = Host.Input.Position;
        if (!Takes(position))
            last = (position, Now, TargetAt(position));
        else if (Now < calmAt)
            AwaitCalm();
    }

    protected override bool Covers(Vector2 point) => Takes(Vector2.Transform(point, ToScreen));

    bool Takes(Vector2 position)
    {
        var isSecond = Vector2.Distance(position, last.Position) < Reach;
        if (isSecond && Now < calmAt)
            return true;
        isSecond &= Now < last.Time + DoubleClick;
        if (!isSecond && !distrusted.Exists(entry => Now < entry.Until))
            return false;
        var target = TargetAt(position);
        return (isSecond && target != last.Target && TargetAt(last.Position) != last.Target && !(IsAtTable(target) && IsAtTable(last.Target)))
            || distrusted.Exists(entry => Now < entry.Until && (entry.Part is { } part ? target?.IsWithin(part) ?? false : entry.Place.Contains(position)));
    }

    static Node? TargetAt(Vector2 position) => Host.Input.NodeAt(position, forPress: false);

    /// <summary>There, things come to life where they stand: whoever presses the die too early presses it again.</summary>
    static bool IsAtTable(Node? node)
    {
        while (node is not (null or Screen))
            node = node.Parent;
        return node is null or MenuPanel or StarterPanel;
    }
}
