using System.Globalization;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>Where each letter of a text stands: for the caret, the selection and presses in between.</summary>
sealed class TextCells(string text)
{
    /// <param name="Start">Its first character in the text.</param>
    /// <param name="End">The first character after it.</param>
    /// <param name="Leading">The edge at which reading enters it: the right one in Persian.</param>
    public readonly record struct Cell(int Start, int End, int Line, float Leading, float Trailing);

    // A letter with its marks, or a picture of several characters, is passed in one step.
    readonly HashSet<int> starts = [.. StringInfo.ParseCombiningCharacters(text)];
    readonly List<Cell> cells = [];
    int read;
    int lines;

    public void Add(TextLine line)
    {
        foreach (var run in line.Runs)
            Add(run);
        lines++;
    }

    void Add(FontRun run)
    {
        List<(int Start, float Edge)> letters = [];
        var points = run.CodePoints.AsSpan();
        for (var i = 0; i < points.Length; i++)
        {
            if (starts.Contains(read))
                letters.Add((read, run.XCoord + run.RelativeCodePointXCoords[i]));
            read += points[i] > char.MaxValue ? 2 : 1;
        }

        for (var first = 0; first < letters.Count;)
        {
            // Letters that the font draws as one sign share its width.
            var last = first + 1;
            while (last < letters.Count && letters[last].Edge == letters[first].Edge)
                last++;
            var from = letters[first].Edge;
            var to = last < letters.Count ? letters[last].Edge : run.XCoord + (run.Direction == TextDirection.LTR ? run.Width : 0);
            if (text[letters[first].Start] == '\n')
                to = from;
            for (var i = first; i < last; i++)
            {
                var end = i + 1 < letters.Count ? letters[i + 1].Start : read;
                cells.Add(new Cell(letters[i].Start, end, lines, Between(i), Between(i + 1)));
            }

            float Between(int letter) => from + (to - from) * (letter - first) / (last - first);
            first = last;
        }
    }
}
