using System.Text;
using System.Text.Json;

namespace Brelta.Server;

/// <summary>What a chat message says, read as the games read it: a key in any letter case is the same key.</summary>
public sealed class ChatContent
{
    /// <summary>Keys of texts and records: under them the games take even "0" and false for something said.</summary>
    static readonly string[] noFlags = ["GroupId", "donation", "donationRequestId", "giftState", "rewards", "purchaserUserId", "recipientUserId"];

    readonly Dictionary<string, JsonElement> values = new(StringComparer.OrdinalIgnoreCase);

    ChatContent() { }

    public string Text => TextOf("Content") ?? "";

    public bool IsDeleted => Sets("deletedMessage");

    public bool IsSticker => Sets("stickerMassage");

    public bool IsGift => Sets("friendGiftPackage");

    /// <exception cref="ApiError">It is no object, or says one thing twice.</exception>
    public static ChatContent Parse(string json)
    {
        var content = new ChatContent();
        return Fields.TryParse(Encoding.UTF8.GetBytes(json)) is { ValueKind: JsonValueKind.Object } parsed
            && parsed.EnumerateObject().All(pair => content.values.TryAdd(pair.Name, pair.Value))
            ? content
            : throw ApiError.Invalid("Message content must be a valid JSON object");
    }

    /// <summary>Whether one of the keys says something to the games, which write every key into every message.</summary>
    public bool Sets(params string[] keys) => keys.Any(key => TextOf(key) is { Length: > 0 } value && (value is not ("false" or "0") || noFlags.Contains(key)));

    /// <summary>What is no text comes as its JSON.</summary>
    public string? TextOf(string key) => values.GetValueOrDefault(key) switch
    {
        { ValueKind: JsonValueKind.Undefined or JsonValueKind.Null } => null,
        { ValueKind: JsonValueKind.String } text => text.GetString(),
        var other => other.GetRawText(),
    };

    /// <summary>The message with another value for a key, in whatever letter case that stands there.</summary>
    internal object With(string key, JsonNode value) =>
        new Dictionary<string, object>(values.Select(pair => KeyValuePair.Create(pair.Key, (object)pair.Value)), values.Comparer) { [key] = value };

    /// <summary>The message without its text.</summary>
    internal ChatContent Emptied()
    {
        var rest = new ChatContent();
        foreach (var (key, value) in values.Where(pair => !pair.Key.Equals("Content", StringComparison.OrdinalIgnoreCase)))
            rest.values[key] = value;
        return rest;
    }
}
