using System.Globalization;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>
/// Where each letter of a text stands: for the caret, the selection and presses in between. Marks that
/// <see cref="Reading.GuideNumbers"/> added are passed over.
/// </summary>
sealed class TextCells(string text)
{
    /// <param name="Start">Its first character in the text.</param>
    /// <param name="End">The first character after it.</param>
    /// <param name="Leading">The edge at which reading enters it: the right one in Persian.</param>
    public readonly record struct Cell(int Start, int End, int Line, float Leading, float Trailing);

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

    /// <summary>
    /// Where the caret stands before a character: beside the letter that was written last. Where directions meet that
    /// is not the place beside the next letter (<paramref name="besideNext"/>).
    /// </summary>
    public (int Line, float X) Caret(int index, bool besideNext = false)
    {
        Cell? before = null;
        foreach (var cell in cells)
        {
            if (cell.Start >= index)
                return !besideNext && before is { } written && written.Line == cell.Line ? (written.Line, written.Trailing) : (cell.Line, cell.Leading);
            before = cell;
        }

        return before is { } last ? (last.Line, last.Trailing) : (0, 0);
    }

    /// <summary>The place for a caret that is nearest to a point of a line, and whether that is beside the letter after it.</summary>
    public (int Index, bool BesideNext) IndexAt(int line, float x)
    {
        var nearest = (0, false);
        var distance = float.MaxValue;
        foreach (var cell in cells)
        {
            if (cell.Line != line)
                continue;
            Try((cell.Start, true), cell.Leading);
            // What comes after the last letter of a broken line stands in the next one.
            if (text[cell.Start] != '\n' && (cell.End >= text.Length || !EndsLine(cell)))
                Try((cell.End, false), cell.Trailing);
        }

        return nearest;

        void Try((int, bool) place, float edge)
        {
            if (Math.Abs(edge - x) < distance)
            {
                nearest = place;
                distance = Math.Abs(edge - x);
            }
        }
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
            var left = Math.Min(cell.Leading, cell.Trailing);
            var right = Math.Max(cell.Leading, cell.Trailing);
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

        static bool Near(float a, float b) => Math.Abs(a - b) < 0.5f;
    }
}
