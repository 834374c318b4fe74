using System.Globalization;

namespace Brelta.Client;

public static partial class LocalizationManager
{
    /// <summary>Whether the texts have been read.</summary>
    [Spare]
    public static bool IsAvailable => StringTable.Find(DefaultTable, GetLocaleCode(FallbackLanguage)) is not null;

    [Spare]
    public static bool IsReady => IsAvailable && Current.Bootstrapped;

    /// <summary>The empty text, for places that ask for a key.</summary>
    [Spare]
    public static string Empty => Get(EmptyKey);

    /// <summary>The text of a key in the current language. A missing one shows its key, so that it is seen and mended.</summary>
    public static string Get(string? key, string? table = null)
    {
        if (string.IsNullOrEmpty(key) || key == EmptyKey)
            return "";
        if (Current.ShowKeys)
            return key;
        if (Find(key, table, CurrentLanguage) is { } text)
            return NormalizeForDisplay(text);
        Warn($"Missing '{key}' in '{TableName(table)}' for {CurrentLanguage}.");
        return key;
    }

    /// <summary>The text in a given language, its digits as they were written; empty when there is none.</summary>
    public static string GetForLanguage(string? key, Language language, string? table = null) =>
        string.IsNullOrEmpty(key) || key == EmptyKey ? "" : Find(key, table, language)?.Trim() ?? "";

    /// <summary>The text of a key with its {0}, {1} … filled in.</summary>
    public static string GetFormatted(string key, params object?[]? arguments) => GetFormatted(key, table: null, arguments);

    public static string GetFormatted(string key, string? table, object?[]? arguments)
    {
        var text = Get(key, table);
        if (arguments is null or [] || Current.ShowKeys)
            return text;
        try
        {
            return NormalizeForDisplay(string.Format(CultureInfo.InvariantCulture, ToWesternDigits(text), Array.ConvertAll(arguments, AsText)));
        }
        catch (FormatException)
        {
            Warn($"Entry '{key}' does not match the {arguments.Length} argument(s) passed to it.");
            return text;
        }
    }

    /// <summary>Whether a text only says that the translation of a key is missing.</summary>
    [Spare]
    public static bool IsMissingTranslationMessage(string? value, string key) => !string.IsNullOrEmpty(value)
        && (value.StartsWith("No translation found", StringComparison.Ordinal) || (value.Contains(key) && value.Contains("translation", StringComparison.OrdinalIgnoreCase)));

    /// <summary>Writes a text with the digits of the language. The label itself finds its direction and fits it in.</summary>
    public static void ApplyTo(Label? layer, string? text) => layer?.Text = NormalizeForDisplay(text);

    /// <summary>What stands in tags doesn't count.</summary>
    [Spare]
    public static bool ContainsRtlLetter(string? text)
    {
        var isInTag = false;
        foreach (var letter in text ?? "")
        {
            isInTag = letter == '<' || (isInTag && letter != '>');
            if (!isInTag && char.IsLetter(letter) && IsPersianLetter(letter))
                return true;
        }

        return false;
    }

    static object? AsText(object? argument) => argument switch
    {
        int number => number.ToString("N0", CultureInfo.InvariantCulture),
        long number => number.ToString("N0", CultureInfo.InvariantCulture),
        float number => number.ToString("0.##", CultureInfo.InvariantCulture),
        double number => number.ToString("0.##", CultureInfo.InvariantCulture),
        string text => ToWesternDigits(text),
        _ => argument,
    };

    static string? Find(string key, string? table, Language language)
    {
        var texts = StringTable.Find(TableName(table), GetLocaleCode(language));
        return texts?.GetValueOrDefault(key) is { Length: > 0 } text ? text : null;
    }

    static string TableName(string? table) => string.IsNullOrEmpty(table) ? DefaultTable : table;
}
