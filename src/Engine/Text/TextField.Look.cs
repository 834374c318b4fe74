/*
 * Sets, scrolls and draws the text of an input field, with its selection, the line under composing
 * text, and the caret. Typeset builds layout and cells together when either is first read, and
 * Refresh drops both, so a change to the text or look has to go through Refresh. LineX and Top
 * include the scroll offset, which keeps letters, selection and caret together as the text moves.
 */
using System.Numerics;

namespace Brelta.Engine;

public partial class TextField
{
    const float CaretWidth = 4;
    const float LineHeight = 1.5f;
    const double BlinkTime = 0.53;

    TextLayout? layout;
    TextCells? cells;
    Vector2 scroll;
    Timer? blinking;
    bool showsCaret;

    /// <summary>The text with what an input method still works on.</summary>
    string Shown => Text.Insert(edited.Caret, composing);

    /// <summary>
    /// Digits or signs alone follow the interface, since Reading.IsRightToLeft would answer false
    /// for them.
    /// </summary>
    bool ReadsRightToLeft => Text.Any(char.IsLetter) ? Reading.IsRightToLeft(Text, RightToLeft) : RightToLeft;

    TextLayout Layout
    {
        get
        {
            if (layout is null)
                Typeset();
            return layout!;
        }
    }

    TextCells Cells
    {
        get
        {
            if (cells is null)
                Typeset();
            return cells!;
        }
    }

    void Typeset()
    {
        // The unseen mark gives an empty text, and an empty last line, a place for the caret.
        var text = Shown + "\u200B";
        cells = new TextCells(text);
        var span = new TextSpan(ReadsRightToLeft ? Reading.GuideNumbers(text) : text, FontSize, Weight);
        // Without a width, a single line isn't wrapped; ScrollToCaret shifts it sideways instead.
        layout = Host.Own<Typesetter>().Set([span], ReadsRightToLeft, LineHeight, Multiline ? Size.X : null, cells: cells);
    }

    /// <summary>Something changed: the text, the caret or the look.</summary>
    void Refresh()
    {
        // Dropped before Relayout, because MeasureContent takes the height of a multiline field
        // from Layout.
        layout = null;
        cells = null;
        if (Placeholder is { } placeholder)
        {
            placeholder.Active = Shown == "";
            (placeholder.FontSize, placeholder.Weight, placeholder.Align) = (FontSize, Weight, Align);
            placeholder.VerticalAlign = Multiline ? Engine.Align.Start : Engine.Align.Center;
        }

        if (Multiline)
            Relayout();
        Redraw();
    }

    protected override void OnResized() => Refresh();

    protected override Vector2 MeasureContent(Vector2 available) => new(available.X, Multiline ? Layout.Size.Y : FontSize * LineHeight);

    /// <summary>The line of the caret, and its distance from the start of the line.</summary>
    (int Line, float X) CaretPlace => Cells.Caret(edited.Caret + composingCursor);

    /// <summary>
    /// Follows the interface, not the text: with Start, English in a Persian interface stands on
    /// the right but is read from the left.
    /// </summary>
    float Side => Label.SideOf(Align, RightToLeft);

    float Top => (Multiline ? 0 : (Size.Y - Layout.Size.Y) / 2) + scroll.Y;

    float LineX(int line) => (Size.X - Layout.Lines[line].Width) * Side + scroll.X;

    int LineAt(float y) => Math.Clamp((int)((y - Top) / (FontSize * LineHeight)), 0, Layout.Lines.Count - 1);

    /// <summary>Moves the text so far that the caret is seen.</summary>
    void ScrollToCaret()
    {
        if (!HasFocus)
        {
            scroll = Vector2.Zero;
            return;
        }

        var room = Size.X - CaretWidth;
        // Zero when the text fits, else negative. With room 300 and text 400 it is -100: scroll.X
        // may go from -100 to 0 at Side 0, and from 0 to 100 at Side 1.
        var free = Math.Min(0, room - Layout.Size.X);
        scroll.X = Math.Clamp(scroll.X, free * (1 - Side), -free * Side);
        var (line, x) = CaretPlace;
        x += LineX(line);
        // Shifts only as far as needed: a caret at 320 in a room of 300 moves the text by -20, one
        // inside by 0.
        if (!Multiline)
            scroll.X += Math.Clamp(x, 0, room) - x;

        var height = FontSize * LineHeight;
        if (Multiline)
            scroll.Y = Math.Clamp(scroll.Y, Math.Min(-line * height, Size.Y - (line + 1) * height), -line * height);
    }

    void BlinkAnew()
    {
        // Cancelled before the focus check, so that no timer outlives the focus and two never
        // toggle the caret together.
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
        // Comes first, as LineX and Top below read the scroll it sets.
        ScrollToCaret();
        painter.Clip(new Rect(0, 0, Size.X, Size.Y));
        var height = FontSize * LineHeight;
        foreach (var (line, left, right) in Cells.Stretches(edited.Start, edited.End))
            painter.Fill(new Rect(LineX(line) + left, Top + line * height, right - left, height), SelectionColor);
        // Painter.Text aligns each line by Side within this rectangle, which gives the same x as
        // LineX.
        painter.Text(Layout, new Rect(scroll.X, Top, Size.X, Layout.Size.Y), Side, Engine.Align.Start, Color);
        foreach (var (line, left, right) in Cells.Stretches(edited.Caret, edited.Caret + composing.Length))
            painter.Fill(new Rect(LineX(line) + left, Top + (line + 0.9f) * height, right - left, 3), Color);
        if (HasFocus && showsCaret)
        {
            var (line, x) = CaretPlace;
            // Centred on the letter's edge but kept inside the clip: at 0 it would start at -2 and
            // lose half its width.
            var left = Math.Clamp(LineX(line) + x - CaretWidth / 2, 0, Math.Max(0, Size.X - CaretWidth));
            painter.Fill(new Rect(left, Top + (line + 0.12f) * height, CaretWidth, height * 0.76f), Color, CaretWidth / 2);
        }

        painter.EndClip();
    }
}
