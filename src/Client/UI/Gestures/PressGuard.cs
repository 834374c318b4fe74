using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Stands in front of all scenes and takes the presses that were meant for what lay there before: the second half of a double click
/// whose first half has brought something else to light, and those on what has just come, moved or changed. It doesn't ask who has
/// caused that: on a slow line, nobody can tell. No button needs a debounce of its own.
/// </summary>
sealed class PressGuard : Node
{
    /// <summary>Systems take two presses within half a second for one double click. What comes after that is heard.</summary>
    const double DoubleClick = 0.49;

    /// <summary>Some press once more when nothing seems to happen. Where that would cost something, it isn't meant.</summary>
    const double SlowDoubleClick = 1.5;

    /// <summary>Nobody reads and decides faster.</summary>
    const double Glance = 0.2;

    /// <summary>How long nobody may have pressed after a purchase until a press is a new one.</summary>
    const double Calm = 0.7;

    /// <summary>How far a hand slips between two presses that are meant for the same thing.</summary>
    const float Slip = 60;

    /// <summary>Which parts of the screen are deaf, and until when.</summary>
    readonly List<(Node Part, double Until)> distrusted = [];

    /// <summary>The last press that got through, and what it was on. The loading lets none through.</summary>
    (Vector2 Position, double Time, Node? Target) last = (default, double.NegativeInfinity, null);

    /// <summary>Where something was bought, and until when a press there is still meant for it.</summary>
    (Vector2 Position, double Until) bought = (default, double.NegativeInfinity);

    public PressGuard()
    {
        Blocks = true;
        BlocksOnlyPresses = true;
        Layer = int.MaxValue;
        Place = Place.TopStart(0, 0);
        Host.Root.Add(this);
        Host.Input.Touched += Follow;
        Host.Input.DragBegan += () => last.Time = double.NegativeInfinity;
    }

    static PressGuard Instance => Host.Own<PressGuard>();

    static double Now => Host.Clock.Real;

    /// <summary>Begins to listen, once for all scenes.</summary>
    public static void Stand() => _ = Instance;

    /// <summary>To be told of what moves or changes in its place, and of what comes by itself. Whoever is just pressing it doesn't mean it.</summary>
    public static void Distrust(Node part)
    {
        Host.Input.CancelPress(part);
        Instance.Distrust(part, DoubleClick);
    }

    /// <summary>Gives a list the entries that others have changed. Those that stay where they were hear every press.</summary>
    /// <param name="idOf">By which an entry is the same as before, although its record is another one.</param>
    public static void Renew<T>(ScrollList<T> list, IReadOnlyList<T> entries, Func<T, string?> idOf)
    {
        var before = RowsOf(list).Select(row => (idOf(row.Entry), row.Node.ScreenRect)).ToHashSet();
        list.Items = entries;
        foreach (var (entry, node) in RowsOf(list))
        {
            if (!before.Contains((idOf(entry), node.ScreenRect)))
                Distrust(node);
        }
    }

    /// <summary>To be told of a screen, or the frame of one, that comes, or comes to light where another has closed by itself.</summary>
    public static void NoteArrival(Node screen) => Instance.Distrust(screen, Glance);

    /// <summary>Whoever presses on where they have just bought something buys nothing else, however long they go on.</summary>
    /// <param name="button">What was pressed for it, where no loading has kept the player from going on to something else.</param>
    public static void AwaitCalm(Node? button = null)
    {
        if (button is null || Instance.last.Target?.IsWithin(button) == true)
            Instance.bought = (Instance.last.Position, Now + Calm);
    }

    void Distrust(Node part, double seconds)
    {
        part.ComeAnew();
        distrusted.RemoveAll(entry => entry.Until <= Now);
        distrusted.Add((part, Now + seconds));
    }

    void Follow()
    {
        var position = Host.Input.Position;
        if (IsForBought(position))
            bought.Until = Now + Calm;
        else if (!Takes(position) && !(LoadingPopup.Instance is { } loading && Host.Input.IsOver(loading)))
            last = (position, Now, TargetAt(position));
    }

    protected override bool Covers(Vector2 point) => Takes(Vector2.Transform(point, ToScreen));

    bool Takes(Vector2 position) =>
        IsForBought(position) || IsForLast(position) || distrusted.Exists(entry => Now < entry.Until && (TargetAt(position)?.IsWithin(entry.Part) ?? false));

    bool IsForBought(Vector2 position) => Now < bought.Until && Vector2.Distance(position, bought.Position) < Slip;

    /// <summary>Whether it is a second press on what the last one hit, and that is gone.</summary>
    bool IsForLast(Vector2 position)
    {
        if (Now >= last.Time + SlowDoubleClick || Vector2.Distance(position, last.Position) >= Slip)
            return false;
        var target = TargetAt(position);
        return (Now < last.Time + DoubleClick || target is PriceButton)
            && target != last.Target && TargetAt(last.Position) != last.Target && !(IsAtTable(target) && IsAtTable(last.Target));
    }

    static Node? TargetAt(Vector2 position) => Host.Input.NodeAt(position, forPress: false);

    static IEnumerable<(T Entry, Node Node)> RowsOf<T>(ScrollList<T> list)
    {
        for (var row = 0; row < list.Items.Count; row++)
        {
            if (list.NodeOf(row) is { } node)
                yield return (list.Items[row], node);
        }
    }

    /// <summary>There, things come to life where they stand: whoever presses the die too early presses it again.</summary>
    static bool IsAtTable(Node? node) => Screen.Of(node) is null or MenuPanel or StarterPanel;
}
