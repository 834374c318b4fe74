/*
 * Flattens nested attributes into a single level of names and simple values.
 */
using System.Collections;
using System.Globalization;

namespace Brelta.Client;

[Spare]
public static class AnalyticsHelpers
{
    /// <summary>Services take flat attributes: a map within becomes <c>outer.inner</c> entries, a list one text.</summary>
    public static Dictionary<string, object?> SanitizeAttributes(IReadOnlyDictionary<string, object?>? attrs)
    {
        var flat = new Dictionary<string, object?>();
        foreach (var (name, value) in attrs ?? new Dictionary<string, object?>())
        {
            // Opens one level: "a" holding "b" = 1.5 becomes "a.b" with the text "1.5", whereas a
            // number directly under "a" keeps its type.
            if (value is IDictionary map)
            {
                foreach (DictionaryEntry entry in map)
                    flat[$"{name}.{entry.Key}"] = AsText(entry.Value);
            }
            else
            {
                // Strings must be matched before IEnumerable, or they would be split into
                // characters joined by commas.
                flat[name] = value switch
                {
                    null or string or bool or short or int or long or float or double or decimal => value,
                    IEnumerable items => string.Join(',', items.Cast<object?>().Select(AsText)),
                    _ => AsText(value),
                };
            }
        }

        return flat;
    }

    /// <summary>
    /// Null stays null, where Convert.ToString would give an empty text.
    /// </summary>
    static string? AsText(object? value) => value is null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);
}
