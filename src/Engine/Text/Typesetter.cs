using System.Runtime.InteropServices;
using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine;

/// <summary>Joins, orders and wraps texts. One for each running game, since its work space is used again and again.</summary>
sealed class Typesetter
{
    readonly TextBlock block = new() { FontMapper = Fonts.Mapper, Alignment = TextAlignment.Left };

    /// <param name="width">Where lines break, or none.</param>
    /// <param name="maxLines">What goes beyond ends in an ellipsis; none for any number.</param>
    public TextLayout Set(string text, float size, Weight weight, float lineHeight, bool rightToLeft, float? width = null, int? maxLines = null)
    {
        block.Clear();
        block.BaseDirection = rightToLeft ? TextDirection.RTL : TextDirection.LTR;
        block.MaxWidth = width;
        block.MaxLines = maxLines;
        foreach (var span in RichText.Parse(text, size, weight == Weight.Bold))
        {
            block.AddText(span.Text, new Style
            {
                FontSize = span.Size,
                FontWeight = span.Bold ? 800 : 600,
                TextColor = span.Color?.ToSkia() ?? SKColor.Empty,
            });
        }

        var lines = new TextLayout.Line[block.Lines.Count];
        var top = 0f;
        for (var i = 0; i < lines.Length; i++)
        {
            lines[i] = Finish(block.Lines[i], top, lineHeight);
            top += lines[i].Height;
        }

        return new TextLayout(lines, block.Truncated);
    }

    static TextLayout.Line Finish(TextLine line, float top, float lineHeight)
    {
        var size = 0f;
        List<TextLayout.Piece> pieces = [];
        foreach (var run in line.Runs)
        {
            size = Math.Max(size, run.Style.FontSize);
            if (run.RunKind == FontRunKind.TrailingWhitespace || run.Glyphs.Length == 0)
                continue;
            run.MoveGlyphs(0, -line.YCoord - line.BaseLine);
            using var font = new SKFont(run.Typeface, run.Style.FontSize) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
            var glyphs = MemoryMarshal.AsBytes<ushort>(run.Glyphs.AsSpan());
            if (SKTextBlob.CreatePositioned(glyphs, SKTextEncoding.GlyphId, font, run.GlyphPositions.AsSpan()) is { } blob)
                pieces.Add(new TextLayout.Piece(blob, run.Style.TextColor == SKColor.Empty ? null : run.Style.TextColor.FromSkia()));
        }

        var height = size * lineHeight;
        return new TextLayout.Line([.. pieces], line.Width, height, top + height / 2 + size * Fonts.Middle);
    }
}
