namespace Brelta.Client;

public static partial class LocalizationManager
{
    /// <summary>Chooses from a server's text the form in the current language, else that in the other, else the one that names no language.</summary>
    public static string Pick(string? fa, string? en, string? legacy) =>
        IsRightToLeft ? FirstGiven(fa, en, legacy) : FirstGiven(en, fa, legacy);

    /// <summary>As <see cref="Pick"/>, for texts whose plain form is better than the other language.</summary>
    public static string PickPreferLegacy(string? fa, string? en, string? legacy) =>
        IsRightToLeft ? FirstGiven(fa, legacy, en) : FirstGiven(en, legacy, fa);

    /// <summary>As <see cref="Pick"/>, of the elements at one index of three lists, each of which may be missing or shorter.</summary>
    public static string PickAt(IReadOnlyList<string?>? fa, IReadOnlyList<string?>? en, IReadOnlyList<string?>? legacy, int index)
    {
        string? At(IReadOnlyList<string?>? list) => list is not null && index >= 0 && index < list.Count ? list[index] : null;
        return Pick(At(fa), At(en), At(legacy));
    }

    public static string PickUrl(string? domestic, string? foreign)
    {
        var address = IsForeign && !string.IsNullOrWhiteSpace(foreign) ? foreign : domestic;
        return address?.Trim() ?? "";
    }

    static string FirstGiven(string? first, string? second, string? third)
    {
        var text = !string.IsNullOrWhiteSpace(first) ? first
            : !string.IsNullOrWhiteSpace(second) ? second
            : third;
        return NormalizeForDisplay(text?.Trim());
    }

    /// <summary>
    /// What a player may read of a server's error text: codes, and in the Persian interface purely Latin texts,
    /// become the text of <paramref name="fallbackKey"/>.
    /// </summary>
    public static string ToUserFacingError(string? text, string fallbackKey)
    {
        if (string.IsNullOrWhiteSpace(text))
            return text ?? "";
        var unreadable = LooksLikeErrorCode(text.Trim()) || (IsRightToLeft && text.Any(char.IsAsciiLetter) && !text.Any(IsPersianLetter));
        return unreadable ? Get(fallbackKey) : text;
    }

    static bool LooksLikeErrorCode(string text) =>
        text.Length >= 3 && text.Contains('_') && text.Any(char.IsAsciiLetter)
        && text.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    static bool IsPersianLetter(char letter) => letter is (>= '\u0600' and <= '\u06FF') or (>= '\uFB50' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFF');
}
