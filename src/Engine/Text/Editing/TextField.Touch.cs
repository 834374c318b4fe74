using System.Numerics;

namespace Brelta.Engine;

public partial class TextField
{
    const double DoublePress = 0.4;

    double lastPress = double.NegativeInfinity;
    int presses;

    /// <summary>What it stands in belongs to it: a press there doesn't leave the field.</summary>
    public bool TakesFrame { get; set; }

    protected internal override bool Covers(Vector2 point) =>
        base.Covers(point) || (TakesFrame && Parent is { } frame && frame.Area.Contains(Vector2.Transform(point, ToParent)));

    protected override void OnTouched(Touch touch)
    {
        if (!Enabled)
            return;
        Focus();
        presses = Host.Clock.Real - lastPress < DoublePress ? presses + 1 : 1;
        lastPress = Host.Clock.Real;
        var at = PlaceAt(touch.Position);
        if (presses == 1)
            edited.MoveTo(at);
        else if (presses == 2)
            edited.SelectWord(at);
        else
            edited.Select(0, Text.Length);
        BlinkAnew();
        Refresh();
    }

    // A list in which the field stands can still be dragged up and down.
    protected override bool WantsDrag(Touch touch)
    {
        var way = Vector2.Abs(touch.Position - touch.Start);
        return Enabled && (Multiline || way.X > way.Y);
    }

    protected override void OnDragged(Touch touch)
    {
        edited.MoveTo(PlaceAt(touch.Position), select: true);
        BlinkAnew();
        Refresh();
    }

    int PlaceAt(Vector2 screenPoint)
    {
        var point = FromScreen(screenPoint);
        return PlaceAt(LineAt(point.Y), point.X);
    }

    /// <summary>The place in the text at a point of a line. The caret will show there, not where the same place shows beside another letter.</summary>
    int PlaceAt(int line, float x)
    {
        (var place, isBesideNext) = Cells.IndexAt(line, x - LineX(line));
        return Math.Min(place, Text.Length);
    }

    void MoveLine(int step, bool select)
    {
        var (line, x) = CaretPlace;
        var target = line + step;
        if (target < 0 || target >= Layout.Lines.Count)
            edited.MoveTo(step < 0 ? 0 : Text.Length, select);
        else
            edited.MoveTo(PlaceAt(target, x + LineX(line)), select);
    }
}
