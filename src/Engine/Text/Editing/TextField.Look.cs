using System.Numerics;

namespace Brelta.Engine;

public partial class TextField
{
    const float CaretWidth = 4;
    const float LineHeight = 1.5f;
    const double BlinkTime = 0.53;

    (TextLayout Layout, TextCells Cells)? typeset;
    (float Width, bool PersianInterface) typesetFor;
    Vector2 scroll;
    Timer? blinking;
    bool showsCaret;
    (string Text, int Caret, CaretSide Side) chosen = ("", 0, CaretSide.Written);

    /// <summary>The text with what an input method still works on.</summary>
    string Shown => Text.Insert(edited.Caret, composing);

    /// <summary>As it is read later, but an empty text and one of signs alone begin where the language does.</summary>
    bool ReadsRightToLeft => Text.Any(char.IsLetterOrDigit) ? Reading.IsRightToLeft(Text, RightToLeft) : RightToLeft;

    TextLayout Layout => Typeset(Size.X).Layout;

    TextCells Cells => Typeset(Size.X).Cells;

    (TextLayout Layout, TextCells Cells) Typeset(float width)
    {
        if (typeset is { } kept && typesetFor == (width, RightToLeft))
            return kept;
        // The unseen mark gives an empty text, and an empty last line, a place for the caret.
        var text = Shown + "\u200B";
        var span = new TextSpan(ReadsRightToLeft ? Reading.GuideNumbers(text) : text, FontSize, Weight);
        var cells = new TextCells(text, ReadsRightToLeft);
        var layout = Host.Own<Typesetter>().Set([span], ReadsRightToLeft, LineHeight, Multiline ? width : null, cells: cells);
        typesetFor = (width, RightToLeft);
        typeset = (layout, cells);
        return (layout, cells);
    }

    /// <summary>Something changed: the text, the caret or the look.</summary>
    void Refresh()
    {
        typeset = null;
        Placeholder.Active = Shown == "";
        Placeholder.FontSize = FontSize;
        Placeholder.Weight = Weight;
        Placeholder.Align = Align;
        Placeholder.VerticalAlign = Multiline ? Engine.Align.Start : Engine.Align.Center;
        if (Multiline)
            Relayout();
        Redraw();
    }

    /// <summary>A field fills the width it is given and grows with its lines.</summary>
    protected override Vector2 MeasureContent(Vector2 available)
    {
        var width = float.IsFinite(available.X) ? available.X : FontSize * 10;
        return new Vector2(width, Multiline ? Typeset(width).Layout.Size.Y : FontSize * LineHeight);
    }

    /// <summary>The line of the caret, and its distance from the start of the line.</summary>
    (int Line, float X) CaretPlace => Cells.Caret(edited.Caret + composingCursor, CaretSide);

    /// <summary>As the player chose it for this place in this text.</summary>
    CaretSide CaretSide => ReferenceEquals(chosen.Text, Text) && chosen.Caret == edited.Caret && composing == "" ? chosen.Side : CaretSide.Written;

    float Side => Label.SideOf(Align, RightToLeft);

    float Top => (Multiline ? 0 : (Size.Y - Layout.Size.Y) / 2) + scroll.Y;

    float LineX(int line) => (Size.X - Layout.Lines[line].Width) * Side + scroll.X;

    int LineAt(float y) => Math.Clamp((int)((y - Top) / (FontSize * LineHeight)), 0, Layout.Lines.Count - 1);

    /// <summary>Moves a text that is too long so that the caret is seen, or else its beginning.</summary>
    void Scroll()
    {
        var missing = Multiline ? 0 : Math.Max(0, Layout.Size.X + CaretWidth - Size.X);
        var toRightEnd = -missing * (1 - Side);
        var toLeftEnd = missing * Side;
        if (!HasFocus)
        {
            scroll = new Vector2(ReadsRightToLeft ? toRightEnd : toLeftEnd, 0);
            return;
        }

        var (line, x) = CaretPlace;
        if (Multiline)
        {
            var height = FontSize * LineHeight;
            var highest = -line * height;
            scroll.Y = Math.Clamp(scroll.Y, highest, Math.Max(highest, Math.Min(0, Size.Y + highest - height)));
            return;
        }

        var room = Math.Max(0, Size.X - CaretWidth);
        scroll.X = Math.Clamp(scroll.X, toRightEnd, toLeftEnd);
        x += LineX(line);
        scroll.X += Math.Clamp(x, 0, room) - x;
    }

    void BlinkAnew()
    {
        blinking?.Cancel();
        if (!HasFocus)
            return;
        showsCaret = true;
        blinking = Every(BlinkTime, () =>
        {
            showsCaret = !showsCaret;
            Redraw();
        }, ClockKind.Real);
    }

    protected internal override void Draw(Painter painter)
    {
        Scroll();
        painter.Clip(Area);
        var height = FontSize * LineHeight;
        foreach (var (line, left, right) in HasFocus ? Cells.Stretches(edited.Start, edited.End) : [])
            painter.Fill(new Rect(LineX(line) + left, Top + line * height, right - left, height), SelectionColor);
        painter.Text(Layout, new Rect(scroll.X, Top, Size.X, Layout.Size.Y), Side, Engine.Align.Start, Color);
        foreach (var (line, left, right) in Cells.Stretches(edited.Caret, edited.Caret + composing.Length))
            painter.Fill(new Rect(LineX(line) + left, Top + (line + 0.9f) * height, right - left, 3), Color);
        if (HasFocus && showsCaret)
        {
            var (line, x) = CaretPlace;
            var left = Math.Clamp(LineX(line) + x - CaretWidth / 2, 0, Math.Max(0, Size.X - CaretWidth));
            painter.Fill(new Rect(left, Top + (line + 0.12f) * height, CaretWidth, height * 0.76f), Color, CaretWidth / 2);
        }

        painter.EndClip();
    }
}
