/*
 * Turns the raw JSON of an auto-mode answer into a plain object. TryParse looks up the scalar
 * members by key, several under both a camelCase and a snake_case spelling, and hands the same raw
 * text to AutoModeExitResume for the rest.
 */
namespace Brelta.Client;

/// <summary>The server's word that it has begun, or ceased, to play a seat.</summary>
public sealed class AutoModeOperationResult
{
    public bool success;
    public string? error;
    public string? error_key;
    public string? message;
    public string? message_fa;
    public string? message_en;
    public string? requestId;
    public string? userId;
    public bool alreadyInAutoMode;
    public bool wasInAutoMode;

    /// <summary>Nobody asked for it.</summary>
    public bool serverInitiated;

    /// <summary>
    /// Filled by its own parser from the whole message, not from the scalars, and may be null even
    /// when the other fields were read.
    /// </summary>
    public AutoModeExitResume? resume;

    /// <summary>
    /// Null means only that the text gave no JSON root; a refusal still yields an object, with
    /// success false, so callers must check both.
    /// </summary>
    public static AutoModeOperationResult? TryParse(string? rawJson)
    {
        if (Wire.TryParse(rawJson) is not { } root)
            return null;
        var members = FlatMessage.ScalarsOf(root);
        return new()
        {
            success = members.Flag("success"),
            error = members.Present("error"),
            error_key = members.Present("error_key", "errorKey"),
            message = members.Present("message"),
            message_fa = members.Present("message_fa"),
            message_en = members.Present("message_en"),
            requestId = members.Present("requestId", "request_id"),
            userId = members.Present("userId", "user_id"),
            alreadyInAutoMode = members.Flag("alreadyInAutoMode", "already_in_auto_mode"),
            wasInAutoMode = members.Flag("wasInAutoMode", "was_in_auto_mode"),
            serverInitiated = members.Flag("serverInitiated", "server_initiated"),
            resume = AutoModeExitResume.TryParse(rawJson),
        };
    }
}
