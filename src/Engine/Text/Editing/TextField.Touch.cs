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
            MoveTo(at);
        else if (presses == 2)
            edited.SelectWord(at.Index);
        else
            SelectAll();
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
        MoveTo(PlaceAt(touch.Position), select: true);
        BlinkAnew();
        Refresh();
    }

    (int Index, CaretSide Side) PlaceAt(Vector2 screenPoint)
    {
        var point = FromScreen(screenPoint);
        return PlaceAt(LineAt(point.Y), point.X);
    }

    /// <summary>The place in the text at a point of a line.</summary>
    (int Index, CaretSide Side) PlaceAt(int line, float x)
    {
        var (place, side) = Cells.IndexAt(line, x - LineX(line));
        return (Math.Min(place, Text.Length), side);
    }

    /// <summary>The caret shows where the player put it, not where the same place shows beside another letter.</summary>
    void MoveTo((int Index, CaretSide Side) place, bool select = false)
    {
        edited.MoveTo(place.Index, select);
        chosen = (Text, edited.Caret, place.Side);
    }

    void MoveToLineEnd(int place, bool select = false) => MoveTo((place, CaretSide.Line), select);

    void MoveLine(int step, bool select)
    {
        var (line, x) = CaretPlace;
        var target = line + step;
        if (target < 0 || target >= Layout.Lines.Count)
            MoveToLineEnd(step < 0 ? 0 : Text.Length, select);
        else
            MoveTo(PlaceAt(target, x + LineX(line)), select);
    }
}
