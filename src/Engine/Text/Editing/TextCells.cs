using System.Globalization;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>
/// Where each letter of a text stands: for the caret, the selection and presses in between. Marks that
/// <see cref="Reading.GuideNumbers"/> added are passed over.
/// </summary>
/// <param name="rightToLeft">From which side the whole text is read.</param>
sealed class TextCells(string text, bool rightToLeft)
{
    /// <param name="Start">Its first character in the text.</param>
    /// <param name="End">The first character after it.</param>
    /// <param name="Leading">The edge at which reading enters it: the right one in Persian.</param>
    public readonly record struct Cell(int Start, int End, int Line, float Leading, float Trailing);

    const float Tolerance = 0.5f;

    // A letter with its marks, or a picture of several characters, is passed in one step.
    readonly int[] starts = StringInfo.ParseCombiningCharacters(text);
    readonly List<Cell> cells = [];
    int read;
    int lines;

    /// <summary>In the order in which they are written.</summary>
    public IReadOnlyList<Cell> All => cells;

    public void Add(TextLine line)
    {
        foreach (var run in line.Runs)
            Add(run);
        lines++;
    }

    void Add(FontRun run)
    {
        List<(float Edge, bool IsJoined)> letters = [];
        var beginsWithinLetter = cells.Count > 0 && (cells.Count == starts.Length || starts[cells.Count] != read);
        var points = run.CodePoints.AsSpan();
        for (var i = 0; i < points.Length; i++)
        {
            if (Reading.IsMark(points[i]) && (read == text.Length || text[read] != points[i]))
                continue;
            var next = cells.Count + letters.Count;
            if (next < starts.Length && starts[next] == read)
                letters.Add((run.XCoord + run.RelativeCodePointXCoords[i], letters.Count > 0 && !run.Clusters.AsSpan().Contains(run.Start + i)));
            read += points[i] > char.MaxValue ? 2 : 1;
        }

        var end = run.XCoord + (run.Direction == TextDirection.LTR ? run.Width : 0);
        if (beginsWithinLetter)
            cells[^1] = cells[^1] with { Trailing = letters.Count > 0 ? letters[0].Edge : end };
        for (var first = 0; first < letters.Count;)
        {
            // Letters that the font draws as one sign share its width.
            var last = first + 1;
            while (last < letters.Count && letters[last].IsJoined)
                last++;
            var from = letters[first].Edge;
            var to = last < letters.Count ? letters[last].Edge : end;
            var share = (to - from) / (last - first);
            for (; first < last; first++, from += share)
                AddCell(from, from + share);
        }
    }

    void AddCell(float leading, float trailing)
    {
        var start = starts[cells.Count];
        var end = cells.Count + 1 < starts.Length ? starts[cells.Count + 1] : text.Length;
        cells.Add(new Cell(start, end, lines, leading, text[start] == '\n' ? leading : trailing));
    }

    /// <summary>Where the caret stands before a character.</summary>
    public (int Line, float X) Caret(int index, CaretSide side = CaretSide.Written)
    {
        if (side == CaretSide.Line)
            return BesideLine(Caret(index).Line, index);
        Cell? before = null;
        foreach (var cell in cells)
        {
            if (cell.Start >= index)
                return side == CaretSide.Written && before is { } written && written.Line == cell.Line ? (written.Line, written.Trailing) : (cell.Line, cell.Leading);
            before = cell;
        }

        return before is { } last ? (last.Line, last.Trailing) : (0, 0);
    }

    (int Line, float X) BesideLine(int line, int index)
    {
        var isStart = index == EndsOf(line).First;
        var written = cells.FindAll(cell => cell.Line == line && (isStart || cell.Start < index));
        return (line, isStart == rightToLeft ? written.Max(RightOf) : written.Min(LeftOf));
    }

    /// <summary>The place for a caret at a point of a line: beside the letter there, or at an end of the line when the point lies beside it.</summary>
    public (int Index, CaretSide Side) IndexAt(int line, float x)
    {
        var inLine = cells.FindAll(cell => cell.Line == line);
        if (inLine.Count == 0)
            return (0, CaretSide.Written);
        var isLeft = x < inLine.Min(LeftOf) + Tolerance;
        if (isLeft || x > inLine.Max(RightOf) - Tolerance)
            return (isLeft == rightToLeft ? EndsOf(line).Last : EndsOf(line).First, CaretSide.Line);

        // The letter comes first: where directions meet, another one may have an edge at the same point.
        var there = inLine.MinBy(cell => Math.Max(LeftOf(cell) - x, x - RightOf(cell)));
        // What comes after the last letter of a broken line stands in the next one.
        var endsLine = text[there.Start] == '\n' || (there.End < text.Length && EndsLine(there));
        return endsLine || Math.Abs(there.Leading - x) < Math.Abs(there.Trailing - x) ? (there.Start, CaretSide.Next) : (there.End, CaretSide.Written);
    }

    bool EndsLine(Cell cell) => cells.Find(other => other.Start == cell.End).Line != cell.Line;

    /// <summary>The first and the last place for a caret in a line.</summary>
    public (int First, int Last) EndsOf(int line)
    {
        var inLine = cells.FindAll(cell => cell.Line == line);
        if (inLine.Count == 0)
            return (0, 0);
        var last = inLine[^1];
        return (inLine[0].Start, last.End >= text.Length && text[last.Start] != '\n' ? last.End : last.Start);
    }

    /// <summary>The stretches of each line that a part of the text takes up; in a mixed text there may be several.</summary>
    public IEnumerable<(int Line, float Left, float Right)> Stretches(int start, int end)
    {
        (int Line, float Left, float Right)? current = null;
        foreach (var cell in cells)
        {
            if (cell.Start < start || cell.Start >= end)
                continue;
            var (left, right) = (LeftOf(cell), RightOf(cell));
            if (current is { } open && open.Line == cell.Line && (Near(open.Right, left) || Near(open.Left, right)))
                current = (open.Line, Math.Min(open.Left, left), Math.Max(open.Right, right));
            else
            {
                if (current is { } done)
                    yield return done;
                current = (cell.Line, left, right);
            }
        }

        if (current is { } rest)
            yield return rest;

        static bool Near(float a, float b) => Math.Abs(a - b) < Tolerance;
    }

    static float LeftOf(Cell cell) => Math.Min(cell.Leading, cell.Trailing);

    static float RightOf(Cell cell) => Math.Max(cell.Leading, cell.Trailing);
}
