using System.Numerics;

namespace Brelta.Engine;

public partial class Label
{
    // The letters in place, kept until the text or the room changes: a still label costs nothing.
    TextLayout? whole;
    TextLayout? fitted;
    Vector2 fittedTo;
    bool wasRightToLeft;
    bool isMeasured;

    // A measured size comes back rounded; half a unit more never shows.
    const float Slack = 0.5f;

    void Reset()
    {
        whole = null;
        fitted = null;
        // Only a container that asked for the size has to ask again.
        if (isMeasured)
            Relayout();
        Redraw();
    }

    protected override Vector2 MeasureContent(Vector2 available)
    {
        isMeasured = true;
        FollowLanguage();
        if (Text == "")
            return new Vector2(0, FontSize * LineHeight);
        var size = (Wrap ? Fit(available) : Whole).Size;
        return new Vector2(Math.Min(MathF.Ceiling(size.X), available.X), size.Y);
    }

    void FollowLanguage()
    {
        if (wasRightToLeft == RightToLeft)
            return;
        wasRightToLeft = RightToLeft;
        whole = fitted = null;
    }

    /// <summary>The text as if there were room without end.</summary>
    TextLayout Whole => whole ??= Set(FontSize);

    TextLayout Set(float fontSize, float? width = null, int? maxLines = null)
    {
        var recent = Host.Own<RecentLayouts>();
        var key = new RecentLayouts.Key(Text, fontSize, Weight, IsVerbatim, RightToLeft, LineHeight, width, maxLines);
        return recent.Find(key) ?? recent.Keep(key, SetAnew(fontSize, width, maxLines));
    }

    TextLayout SetAnew(float fontSize, float? width, int? maxLines)
    {
        var spans = Spans(Text, fontSize);
        var rightToLeft = Reading.IsRightToLeft(string.Concat(spans.Select(span => span.Text)), RightToLeft);
        if (rightToLeft)
            spans = Spans(Reading.GuideNumbers(Text), fontSize);
        else if (IsVerbatim)
            // RichTextKit takes joiners for Latin letters unless some part of the text is set apart: an empty one will do.
            spans = Spans($"{Reading.LatinPart}{Reading.EndOfPart}{Reading.EndPersianRuns(Text)}", fontSize);
        return Host.Own<Typesetter>().Set(spans, rightToLeft, LineHeight, width + Slack, maxLines);
    }

    List<TextSpan> Spans(string text, float fontSize) => IsVerbatim ? [new TextSpan(text, fontSize, Weight)] : RichText.Parse(text, fontSize, Weight);

    /// <summary>The text as it shows in this room: broken into lines, smaller or cut, as far as that is allowed and needed.</summary>
    internal TextLayout Fit(Vector2 room)
    {
        FollowLanguage();
        var stillFits = fitted is { IsCut: false } && room.X <= fittedTo.X && fitted.Size.X <= room.X + Slack && fitted.Size.Y <= room.Y + Slack;
        if (fitted is null || (room != fittedTo && !stillFits))
        {
            fitted = FitAnew(room.X, room.Y);
            fittedTo = room;
        }

        return fitted;
    }

    TextLayout FitAnew(float width, float height)
    {
        if (Whole.Size.X <= width + Slack && Whole.Lines.Count <= LinesIn(height, FontSize))
            return Whole;
        var smallest = Math.Min(MinFontSize ?? FontSize, FontSize);
        if (!Wrap)
        {
            var size = Math.Clamp(FontSize * width / Whole.Size.X, smallest, FontSize);
            return Set(size, width, LinesIn(height, size));
        }

        var layout = Set(FontSize, width, LinesIn(height, FontSize));
        if (!layout.IsCut || smallest == FontSize)
            return layout;
        layout = Set(smallest, width, LinesIn(height, smallest));
        for (var (low, high) = (smallest, FontSize); !layout.IsCut && high - low > 0.5f;)
        {
            var middle = (low + high) / 2;
            var attempt = Set(middle, width, LinesIn(height, middle));
            if (attempt.IsCut)
                high = middle;
            else
            {
                low = middle;
                layout = attempt;
            }
        }

        return layout;
    }

    /// <summary>How many lines of this size may be shown in this height.</summary>
    int LinesIn(float height, float fontSize)
    {
        // A line may stand out a little: its outermost parts are empty.
        var fitting = (int)Math.Clamp(height / (fontSize * LineHeight) + 0.25f, 1, 1000);
        return Math.Min(fitting, Wrap ? MaxLines ?? fitting : Whole.Lines.Count);
    }
}
