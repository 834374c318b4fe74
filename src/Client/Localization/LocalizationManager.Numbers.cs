using System.Globalization;

namespace Brelta.Client;

public static partial class LocalizationManager
{
    /// <summary>Grouped by thousands, in the digits of the current language.</summary>
    public static string FormatNumber(long value) => NormalizeForDisplay(value.ToString("N0", CultureInfo.InvariantCulture));

    public static string FormatGroupedNumber(int value) => FormatNumber(value);

    public static string ToPersianDigits(string? text) =>
        ConvertDigits(text, static letter => letter is >= '0' and <= '9' ? (char)(letter - '0' + '۰') : letter);

    public static string ToWesternDigits(string? text) => ConvertDigits(text, ToWesternDigit);

    /// <summary>What a player has typed, with the digits that everybody's programs read. It holds no tags: a "&lt;3" is a heart.</summary>
    public static string ReadTyped(string? text) => string.Concat((text ?? "").Select(ToWesternDigit));

    static char ToWesternDigit(char letter) => letter switch
    {
        >= '۰' and <= '۹' => (char)(letter - '۰' + '0'),
        >= '٠' and <= '٩' => (char)(letter - '٠' + '0'),
        _ => letter,
    };

    /// <summary>The text with the digits of the current language, whatever its writer or the server used.</summary>
    public static string NormalizeForDisplay(string? text)
    {
        var western = ToWesternDigits(text);
        return IsRightToLeft ? ToPersianDigits(western) : western;
    }

    /// <summary>Reads a whole number typed with the digits and separators of either language.</summary>
    [Spare]
    public static bool TryParseNumber(string? text, out int value)
    {
        value = 0;
        if (string.IsNullOrWhiteSpace(text))
            return false;
        var plain = string.Concat(ToWesternDigits(text).Where(letter => letter is not (',' or '٬' or ' ' or '\u00A0' or '\u202F')));
        return int.TryParse(plain.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
    }

    /// <summary>Leaves tags such as &lt;size=40&gt; and placeholders such as {0} as they are.</summary>
    static string ConvertDigits(string? text, Func<char, char> convert)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        char[]? changed = null;
        var tags = 0;
        var placeholders = 0;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            switch (letter)
            {
                case '<':
                    tags++;
                    break;
                case '>' when tags > 0:
                    tags--;
                    break;
                case '{':
                    placeholders++;
                    break;
                case '}' when placeholders > 0:
                    placeholders--;
                    break;
                default:
                    if (tags == 0 && placeholders == 0 && convert(letter) is var other && other != letter)
                        (changed ??= text.ToCharArray())[i] = other;
                    break;
            }
        }

        return changed is null ? text : new string(changed);
    }
}
