/*
 * Lays a row of names over a sliding knob and keeps the index of the chosen one. A press runs
 * Choose, which sets Selected, slides the knob and then calls Changed. Setting Selected from code
 * goes through PlaceKnob alone, so the knob jumps without sound and Changed stays silent.
 */
namespace Brelta.Client;

/// <summary>A choice between a few views of the same sheet, such as friends and requests.</summary>
public sealed class Segments : Stack
{
    readonly Row row = new() { Across = Align.Fill };
    readonly Knob knob = new() { Floats = true };

    /// <param name="keys">The keys of the names.</param>
    public Segments(params ReadOnlySpan<string> keys)
    {
        Blocks = true;
        Height = 92;
        Padding = 8;
        Add(knob, row);
        foreach (var key in keys)
            AddSegment(new TextPrefab(key));
    }

    /// <summary>From 0, in reading order.</summary>
    public int Selected
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            PlaceKnob();
        }
    }

    /// <summary>The player chose another one.</summary>
    public Action<int>? Changed { get; set; }

    public void AddSegment(TextPrefab name)
    {
        name.FontSize = 34;
        name.Weight = Weight.Bold;
        name.Align = TextAlign.Center;
        name.Grow = 1;
        name.MinFontSize = 20;
        // Taken before the name joins the row, so the first gets 0; the press handler keeps this
        // number, so the order of the row must not change afterwards.
        var index = row.Children.Count;
        name.Pressed = () => Choose(index);
        row.Add(name);
        PlaceKnob();
    }

    void Choose(int index)
    {
        if (Selected == index)
            return;
        AudioManager.Play("Button");
        // Read before Selected changes, because the setter places the knob anew; the offset then
        // puts it back here and runs out to zero.
        var before = knob.ScreenRect.Center;
        Selected = index;
        knob.Offset = knob.OffsetAt(before);
        knob.MoveTo(default, 0.2, Ease.OutCubic);
        Changed?.Invoke(index);
    }

    void PlaceKnob()
    {
        // Each name counts as an equal share of the width: with 4 names and Selected 1, the knob
        // spans 0.25 to 0.5, less 8 at each end.
        var share = 1f / row.Children.Count;
        knob.Place = new Place(new Extent(share * Selected, 8, share * (Selected + 1), -8), new Extent(0, 8, 1, -8));
        foreach (var (index, name) in row.Children.Index())
            ((TextPrefab)name).Color = index == Selected ? Color.White : Look.SoftInk;
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Hollow, Size.Y / 2);

    sealed class Knob : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Fill(Area.MovedBy(new(0, 4)), Tone.Blue.Edge, Size.Y / 2);
            painter.Fill(Area, Tone.Blue.Body, Size.Y / 2);
        }

        protected override Rect DrawnArea => Area.Grown(4);
    }
}
