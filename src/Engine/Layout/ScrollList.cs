using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// A long list that builds only what is in view (virtualized), so that a thousand entries cost no more than ten:
/// <code>new ScrollList&lt;Friend&gt;(friend => new FriendCard(friend)) { Grow = 1, Gap = 12, Items = friends }</code>
/// Entries may differ in length.
/// </summary>
/// <param name="build">Makes the node of an entry when it comes into view.</param>
public sealed class ScrollList<T>(Func<T, Node> build) : Scroller
{
    /// <summary>Built a little ahead, so that a slow drag never waits.</summary>
    const float Ahead = 200;

    /// <summary>What is in view, by line; a line holds as many nodes as there are columns.</summary>
    readonly Dictionary<int, Node[]> built = [];

    /// <summary>The measured length of each line, 0 for those that were never built.</summary>
    float[] lengths = [];

    float? guess;
    Func<float>? goal;

    /// <summary>
    /// Setting it builds anew what is in view. The player stays with the same entry, even when others came in before it: with the topmost
    /// in view or the next one, since one that goes elsewhere doesn't take the player along.
    /// </summary>
    public IReadOnlyList<T> Items
    {
        get;
        set
        {
            Host.Arrange();
            var kept = field.Index().Skip(FirstInView * Columns).Take(2)
                .Select(entry => new { Was = entry.Index, Now = IndexOf(entry.Item, value), Offset = Position - Start(entry.Index / Columns) })
                .Where(entry => entry.Now >= 0)
                .MinBy(entry => Math.Abs(entry.Now - entry.Was));
            field = value;
            Forget();
            if (goal is null && Position > 0 && kept is not null)
                goal = () => Start(kept.Now / Columns) + kept.Offset;
            Relayout();
        }
    } = [];

    /// <summary>How many entries stand beside each other.</summary>
    public int Columns { get; set { field = Math.Max(1, value); Forget(); Relayout(); } } = 1;

    public float Gap { get; set { field = value; Relayout(); } }

    /// <summary>Scrolls so that an entry is the first in view, as far as the end of the list allows.</summary>
    public void ShowItem(int index) => Show(() => Start(index / Columns) - Before);

    public void ShowEnd() => Show(() => Range);

    /// <summary>The node of an entry while it is built.</summary>
    public Node? NodeOf(int index)
    {
        Host.Arrange();
        return built.GetValueOrDefault(index / Columns)?.ElementAtOrDefault(index % Columns);
    }

    void Show(Func<float> position)
    {
        JumpTo(Position);
        goal = position;
        Relayout();
    }

    void Forget()
    {
        foreach (var node in built.Values.SelectMany(line => line))
            node.Destroy();
        built.Clear();
        lengths = new float[(Items.Count + Columns - 1) / Columns];
    }

    static int IndexOf(T item, IReadOnlyList<T> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(items[i], item))
                return i;
        }

        return -1;
    }

    float Before => Sideways ? Padding.Start : Padding.Top;

    float Length(int line) => lengths[line] > 0 ? lengths[line] : guess ?? Ahead;

    /// <summary>Where a line begins, from the beginning of the content.</summary>
    float Start(int line)
    {
        var start = Before;
        for (var i = 0; i < line; i++)
            start += Length(i) + Gap;
        return start;
    }

    float TotalLength => Along(Padding.Size) + (lengths.Length == 0 ? 0 : Start(lengths.Length) - Before - Gap);

    int FirstInView
    {
        get
        {
            var end = Before;
            for (var line = 0; line < lengths.Length; line++)
            {
                end += Length(line) + Gap;
                if (end > Position)
                    return line;
            }

            return Math.Max(0, lengths.Length - 1);
        }
    }

    protected override Vector2 MeasureContent(Vector2 available) => Vector(Math.Min(Along(available), TotalLength), Across(available));

    protected override void LayOut()
    {
        // The end, wherever that turns out to be.
        if (float.IsPositiveInfinity(Position))
            goal ??= () => Range;

        // A line that turns out longer or shorter than thought moves others into view or out of it.
        for (var round = 0; round < 10 && BuildWhatIsInView(); round++)
        {
        }

        goal = null;
        PlaceLines();
    }

    /// <summary>False when everything was as expected.</summary>
    bool BuildWhatIsInView()
    {
        var position = Position;
        var total = TotalLength;
        SetLength(total);
        if (goal is not null)
            Position = Math.Clamp(goal(), 0, Range);
        if (lengths.Length == 0)
            return false;

        var first = FirstInView;
        var offset = Position - Start(first);
        for (var (line, start) = (first, Start(first)); line < lengths.Length && start < Position + Along(Size) + Ahead; line++)
        {
            Build(line);
            start += Length(line) + Gap;
        }

        for (var line = first - 1; line >= 0 && Start(line + 1) > Position - Ahead; line--)
            Build(line);
        guess ??= lengths.Where(length => length > 0).Average();

        // What the player looks at stays, whatever was learnt about the lines before it.
        Position = Start(first) + offset;
        return Position != position || TotalLength != total;
    }

    float CellWidth => (Across(Size - Padding.Size) - Gap * (Columns - 1)) / Columns;

    void Build(int line)
    {
        if (!built.TryGetValue(line, out var nodes))
        {
            var items = Enumerable.Range(line * Columns, Math.Min(Columns, Items.Count - line * Columns));
            built[line] = nodes = [.. items.Select(index => Add(build(Items[index])))];
        }

        var room = Vector(float.PositiveInfinity, CellWidth);
        lengths[line] = Math.Max(1, nodes.Max(node => Along(node.Measure(room))));
    }

    void PlaceLines()
    {
        var low = Position - 2 * Ahead;
        var high = Position + Along(Size) + 2 * Ahead;
        foreach (var (line, nodes) in built.ToArray())
        {
            var start = Start(line);
            if (start > high || start + lengths[line] < low)
            {
                built.Remove(line);
                foreach (var node in nodes)
                    node.Destroy();
                continue;
            }

            for (var column = 0; column < nodes.Length; column++)
                Put(nodes[column], start, (Sideways ? Padding.Top : Padding.Start) + column * (CellWidth + Gap), Vector(lengths[line], CellWidth));
        }
    }
}
