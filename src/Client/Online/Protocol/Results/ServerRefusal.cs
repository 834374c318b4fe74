namespace Brelta.Client;

/// <summary>What every answer of a match can say about why it is a no. <see cref="MatchServerErrorText"/> words it for the player.</summary>
public class ServerRefusal
{
    public string? error;
    public string? error_key;
    public string? message;
    public string? message_fa;
    public string? message_en;

    /// <summary>The reason as a code, in capitals.</summary>
    public string EffectiveKey => ((string.IsNullOrWhiteSpace(error_key) ? error : error_key) ?? "").ToUpperInvariant();

    public static ServerRefusal From(IReadOnlyDictionary<string, string> state) => Read<ServerRefusal>(state);

    protected static T Read<T>(IReadOnlyDictionary<string, string> state) where T : ServerRefusal, new() => new()
    {
        error = DictGet(state, "error"),
        error_key = DictGet(state, "error_key") ?? DictGet(state, "errorKey"),
        message = Words(state, "message"),
        message_fa = Words(state, "message_fa"),
        message_en = Words(state, "message_en"),
    };

    /// <summary>The words under a key of a refusal; null where an object stands, such as what the refusal is about.</summary>
    static string? Words(IReadOnlyDictionary<string, string> state, string key) => DictGet(state, key) is { } text && !text.StartsWith('{') ? text : null;

    /// <summary>The value under the key, in whatever case that is written; null for a blank one.</summary>
    static string? DictGet(IReadOnlyDictionary<string, string> state, string key) =>
        state.GetValueOrDefault(key) is { } exact && !string.IsNullOrWhiteSpace(exact)
            ? exact
            : state.FirstOrDefault(entry => entry.Key.Equals(key, StringComparison.OrdinalIgnoreCase) && !string.IsNullOrWhiteSpace(entry.Value)).Value;
}
