using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>Joins, orders and wraps texts. One for each running game, since its work space is used again and again.</summary>
sealed partial class Typesetter
{
    const char EmojiJoiner = '\u200D';

    readonly TextBlock block = new() { FontMapper = Fonts.Mapper, Alignment = TextAlignment.Left };

    static Typesetter() => FontFallback.CharacterMatcher = new FallbackFonts();

    /// <summary>
    /// Sets a first text on another thread. It takes some 30 ms, much of it compiling, which are gone by the time that
    /// the first screen wants its texts.
    /// </summary>
    public static void WarmUp() => Task.Run(() => new Typesetter().Set(RichText.Parse("گرم <b>warm</b>", 38, Weight.Normal), rightToLeft: true, lineHeight: 1.5f));

    /// <param name="spans">The text in pieces that look the same throughout.</param>
    /// <param name="lineHeight">From one line to the next, as a share of the size.</param>
    /// <param name="width">Where lines break, or null.</param>
    /// <param name="maxLines">What goes beyond ends in an ellipsis; null for any number.</param>
    /// <param name="cells">Receives the place of every letter, for texts that are edited.</param>
    public TextLayout Set(IEnumerable<TextSpan> spans, bool rightToLeft, float lineHeight, float? width = null, int? maxLines = null, TextCells? cells = null)
    {
        block.Clear();
        block.BaseDirection = rightToLeft ? TextDirection.RTL : TextDirection.LTR;
        block.MaxWidth = width;
        block.MaxLines = maxLines;
        foreach (var span in spans)
            Add(Tamed(span.Text), span, rightToLeft);

        var order = new LineOrder(rightToLeft);
        var lines = new TextLayout.Line[block.Lines.Count];
        var top = 0f;
        for (var i = 0; i < lines.Length; i++)
        {
            var line = block.Lines[i];
            var lineWidth = order.Arrange(line);
            lines[i] = Finish(line, lineWidth, top, lineHeight);
            cells?.Add(line);
            top += lines[i].Height;
        }

        // The block calls itself truncated as soon as the last allowed line is full.
        var isCut = lines.Length > 0 && block.Lines[^1].Runs[^1].RunKind == FontRunKind.Ellipsis;
        return new TextLayout(lines, isCut);
    }

    /// <summary>
    /// Pictures are parts of their own, as RichTextKit would write them in the font of the sign before them, as long as that has
    /// them in any form. For the same reason, signs that only become pictures by what follows them, as in ❤️, name their font. And
    /// it takes the sign that joins emoji for a Latin letter: in a text that is read from the right, such a group would fall apart
    /// there, unless its direction is given.
    /// </summary>
    void Add(string text, TextSpan span, bool rightToLeft)
    {
        if (!text.AsSpan().ContainsAny(EmojiJoiner, EditedText.InColor) && !text.AsSpan().ContainsAnyInRange('\uD83C', '\uD83E'))
        {
            block.AddText(text, span.Style);
            return;
        }

        var from = 0;
        var last = (IsPicture: false, IsInColor: false, Direction: TextDirection.Auto);
        foreach (var start in StringInfo.ParseCombiningCharacters(text))
        {
            var sign = Rune.GetRuneAt(text, start);
            var whole = Rune.IsLetter(sign) ? "" : StringInfo.GetNextTextElement(text, start);
            var isJoined = rightToLeft && whole.Contains(EmojiJoiner);
            var next = (sign.Value >= FallbackFonts.FirstPicture, Fonts.HasInColor(whole), isJoined ? TextDirection.LTR : TextDirection.Auto);
            if (next == last)
                continue;
            AddPart(from, start);
            from = start;
            last = next;
        }

        AddPart(from, text.Length);

        void AddPart(int start, int end)
        {
            if (start == end)
                return;
            var style = span.Style;
            style.TextDirection = last.Direction;
            if (last.IsInColor)
                style.FontFamily = Fonts.Emoji;
            block.AddText(text[start..end], style);
        }
    }

    /// <summary>
    /// Players write what they like, and names are cut anywhere: half an emoji can't be set, and signs that turn the
    /// direction would turn the rest of the sentence as well. Each gives way to a sign of the same length, but for pairs that
    /// set a part of one line apart. RichTextKit throws at others, and at some texts with the rarest line break.
    /// </summary>
    static string Tamed(string text)
    {
        text = PartOrTurn().Replace(text, found => found.Length > 1 ? found.Value : "\u2060").Replace('\u0085', '\n');
        return text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF') ? string.Concat(text.EnumerateRunes()) : text;
    }

    [GeneratedRegex($"[\u2066\u2067][^{Reading.Turns}{Reading.LineBreaks}]*\u2069|[{Reading.Turns}]")]
    private static partial Regex PartOrTurn();

    static TextLayout.Line Finish(TextLine line, float width, float top, float lineHeight)
    {
        var size = 0f;
        List<TextLayout.Piece> pieces = [];
        foreach (var run in line.Runs)
        {
            size = Math.Max(size, run.Style.FontSize);
            if (run.RunKind == FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0)
                continue;
            // Lines are as high as the size says, not as the font does, so the place of the base line is ours.
            run.MoveGlyphs(0, -line.YCoord - line.BaseLine);
            using var font = new SKFont(run.Typeface, run.Style.FontSize) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
            var glyphs = MemoryMarshal.AsBytes<ushort>(run.Glyphs.AsSpan());
            if (SKTextBlob.CreatePositioned(glyphs, SKTextEncoding.GlyphId, font, run.GlyphPositions.AsSpan()) is { } blob)
                pieces.Add(new TextLayout.Piece(blob, run.Style.TextColor == SKColor.Empty ? null : run.Style.TextColor.FromSkia()));
        }

        var height = size * lineHeight;
        return new TextLayout.Line([.. pieces], width, height, top + height / 2 + size * Fonts.Middle);
    }
}
