using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>
/// Puts the runs of a line into the order in which they are seen (bidi). RichTextKit does it as well, but takes the number in
/// "in خانه 12 متری" for a part of the English text and tears the Persian words apart.
/// </summary>
/// <param name="rightToLeft">From which side the whole text is read.</param>
/// <param name="around">The depth of the text that this one is a part of.</param>
sealed class LineOrder(bool rightToLeft, int around = -1)
{
    /// <summary>How deep it lies in text of the other direction: odd ones are read from the right.</summary>
    readonly int depth = rightToLeft ? (around + 1) | 1 : (around | 1) + 1;

    bool afterPersian;

    /// <summary>Orders what is set apart in this text, as long as it lasts.</summary>
    LineOrder? part;

    /// <summary>Moves every run to its place, the line starting at 0, and returns the width. To be called line by line.</summary>
    public float Arrange(TextLine line)
    {
        // RichTextKit forgets what a space at the end of a line is when it lies in text of the other direction.
        var end = line.Runs[^1];
        if (end.RunKind == FontRunKind.Normal && line.NextLine is not null && end.CodePoints.AsSpan().IndexOfAnyExcept(' ', '\n') < 0)
            end.RunKind = FontRunKind.TrailingWhitespace;

        var levels = new int[line.Runs.Count];
        for (var i = 0; i < levels.Length; i++)
        {
            // The dots stand where reading breaks off, even when that is inside a Persian part.
            levels[i] = line.Runs[i].RunKind == FontRunKind.Ellipsis && i > 0 ? Math.Min(levels[i - 1], (part ?? this).PersianDepth) : LevelOf(line.Runs[i]);
        }

        var order = Enumerable.Range(0, levels.Length).Where(i => line.Runs[i].RunKind != FontRunKind.TrailingWhitespace).ToArray();
        for (var level = levels.Max(); level > 0; level--)
            ReverseFrom(level, order, levels);

        var width = 0f;
        foreach (var i in order)
        {
            var run = line.Runs[i];
            var space = i + 1 < levels.Length && line.Runs[i + 1].RunKind == FontRunKind.Ellipsis ? LastSpace(run) : 0;
            MoveTo(run, run.Direction == TextDirection.RTL ? width - space : width);
            width += run.Width - space;
        }

        // Spaces at the end of a line hang over it.
        var left = 0f;
        var right = width;
        foreach (var run in line.Runs.Where(run => run.RunKind == FontRunKind.TrailingWhitespace))
        {
            MoveTo(run, rightToLeft ? left -= run.Width : right);
            right += run.Width;
        }

        return width;
    }

    int PersianDepth => depth | 1;

    /// <summary>The depth of a run.</summary>
    int LevelOf(FontRun run)
    {
        if (run.RunKind != FontRunKind.Normal)
            return depth;
        var end = run.CodePoints.AsSpan().LastIndexOf(Reading.EndOfPart);
        if (part is not null && end < 0)
            return part.LevelOf(run);
        var start = run.CodePoints.AsSpan().LastIndexOfAny(Reading.PersianPart, Reading.LatinPart);
        part = start > end ? new LineOrder(run.CodePoints[start] == Reading.PersianPart, depth) : null;
        var latin = false;
        var digit = false;
        // A space between numbers in Arabic digits is set from the right, but belongs to no Persian words.
        var persian = run.Direction == TextDirection.RTL && (rightToLeft || afterPersian);
        foreach (var letter in run.CodePoints.AsSpan())
        {
            var isLetter = System.Text.Rune.IsLetter(new System.Text.Rune(letter));
            persian |= isLetter && run.Direction == TextDirection.RTL;
            digit |= letter is (>= '0' and <= '9') or (>= 0x0660 and <= 0x0669) or (>= 0x06F0 and <= 0x06F9);
            latin |= letter == Reading.LatinMark || (isLetter && run.Direction == TextDirection.LTR);
        }

        var level = persian ? PersianDepth
            : rightToLeft || (afterPersian && !latin && (digit || run.CodePoints[0] == Joiner)) ? PersianDepth + 1
            : depth;
        if (latin)
            afterPersian = false;
        else if (persian)
            afterPersian = true;
        return level;
    }

    // Stands within Persian words, and counts as left-to-right in an English text.
    const int Joiner = 0x200C;

    static void ReverseFrom(int level, int[] order, int[] levels)
    {
        for (var from = 0; from < order.Length; from++)
        {
            var to = from;
            while (to < order.Length && levels[order[to]] >= level)
                to++;
            if (to > from)
                Array.Reverse(order, from, to - from);
            from = to;
        }
    }

    /// <summary>The width of the space before an ellipsis: the dots stand closer.</summary>
    static float LastSpace(FontRun run)
    {
        var last = run.Length - 1;
        if (last < 0 || run.CodePoints[last] != ' ')
            return 0;
        var edge = run.RelativeCodePointXCoords[last];
        return run.Direction == TextDirection.RTL ? edge : run.Width - edge;
    }

    static void MoveTo(FontRun run, float x)
    {
        run.MoveGlyphs(x - run.XCoord, 0);
        run.XCoord = x;
    }
}
