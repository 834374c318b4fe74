using System.Globalization;

namespace Brelta.Engine;

/// <summary>
/// Texts may hold tags: <c>&lt;b&gt;</c>, <c>&lt;color=#F05D5E&gt;</c>, <c>&lt;size=80%&gt;</c> or <c>&lt;size=40&gt;</c>,
/// each with its end tag. Anything else in angle brackets is ordinary text.
/// </summary>
public static class RichText
{
    /// <summary>What code that knows of tags, of the digits of the language or of places to fill in would take for its own.</summary>
    const string Signs = "<>0123456789۰۱۲۳۴۵۶۷۸۹٠١٢٣٤٥٦٧٨٩{}";

    /// <summary>In texts of players, letters from here on stand for the signs. They mean nothing to anybody else.</summary>
    const char FirstStandIn = '\uE000';

    /// <summary>What players write travels in Western digits. A Persian reader gets its numbers back as they were typed.</summary>
    public static string AsTyped(string text) => Host.Current.RightToLeft ? Reading.WithPersianNumbers(text) : text;

    /// <summary>For what players wrote, where it is one part of a text with tags: it is shown as it was written.</summary>
    public static string Escape(string text) => Hide(AsTyped(text));

    /// <summary>For a player's name in the middle of a sentence of the game, which may be in another language than the name.</summary>
    public static string Name(string text) => Hide(Reading.SetApart(AsTyped(text), Host.Current.RightToLeft));

    static string Hide(string text) => string.Concat(text.Select(letter => Signs.IndexOf(letter) is >= 0 and var sign ? (char)(FirstStandIn + sign) : letter));

    internal static string Unescape(string text)
    {
        var lastStandIn = (char)(FirstStandIn + Signs.Length - 1);
        return text.AsSpan().ContainsAnyInRange(FirstStandIn, lastStandIn)
            ? string.Concat(text.Select(letter => letter >= FirstStandIn && letter <= lastStandIn ? Signs[letter - FirstStandIn] : letter))
            : text;
    }

    internal static List<TextSpan> Parse(string text, float size, Weight weight)
    {
        if (!text.Contains('<'))
            return [new TextSpan(Unescape(text), size, weight)];

        List<TextSpan> spans = [];
        var sizes = new Stack<float>([size]);
        var colors = new Stack<Color?>([null]);
        var bolds = 0;
        var from = 0;
        for (var open = text.IndexOf('<'); open >= 0; open = text.IndexOf('<', open + 1))
        {
            var close = text.IndexOf('>', open);
            if (close < 0)
                break;
            // Read first, applied after the text before it is taken.
            var before = Span(text[from..open]);
            if (!Apply(text.AsSpan(open + 1, close - open - 1)))
                continue;
            if (before.Text != "")
                spans.Add(before);
            from = close + 1;
            open = close;
        }

        if (from < text.Length)
            spans.Add(Span(text[from..]));
        return spans;

        TextSpan Span(string part) => new(Unescape(part), sizes.Peek(), bolds > 0 ? Weight.Bold : weight, colors.Peek());

        bool Apply(ReadOnlySpan<char> tag)
        {
            switch (tag)
            {
                case "b":
                    bolds++;
                    return true;
                case "/b":
                    bolds = Math.Max(0, bolds - 1);
                    return true;
                case "/color":
                    return Leave(colors);
                case "/size":
                    return Leave(sizes);
            }

            if (tag.StartsWith("color=") && Color.TryParse(tag[6..].Trim('"'), out var color))
            {
                colors.Push(color);
                return true;
            }

            if (tag.StartsWith("size=") && ReadSize(tag[5..], size) is { } newSize)
            {
                sizes.Push(newSize);
                return true;
            }

            return false;
        }
    }

    static bool Leave<T>(Stack<T> stack)
    {
        if (stack.Count > 1)
            stack.Pop();
        return true;
    }

    static float? ReadSize(ReadOnlySpan<char> value, float whole)
    {
        var share = value.EndsWith("%");
        if (!float.TryParse(share ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) || !(number > 0 && number < 1000))
            return null;
        return share ? whole * number / 100 : number;
    }
}
