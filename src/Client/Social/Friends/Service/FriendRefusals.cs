/*
 * Turns the server's refusal of a friend request into a text for the player. The refusal may be
 * JSON with an error field or plain text, so it is parsed first and taken as it stands when that
 * yields nothing. KeyOf then looks for known markers in it.
 */
using System.Text.Json;

namespace Brelta.Client;

/// <summary>Why the server has refused a friend request, in the player's words.</summary>
public static class FriendRefusals
{
    /// <summary>A reason that the game doesn't know is passed on as it is.</summary>
    public static string ResolveFriendRequestFailureMessage(string? failure)
    {
        var error = ParseFriendByCodeRpc(failure)?.error ?? failure;
        return KeyOf(error) is { } key ? LocalizationManager.Get(key)
            : string.IsNullOrEmpty(error) ? LocalizationManager.Get("friend.request_not_sent")
            : error;
    }

    /// <summary>
    /// The first match wins, and null means an unknown reason. "Error: player is blocked" passes
    /// the first two tests and gives "friend.they_blocked_you".
    /// </summary>
    public static string? KeyOf(string? error) => IsSelfBlockedTargetError(error) ? "friend.unblock_and_send_request_confirm"
        : IsCannotFriendSelfError(error) ? "friend.cannot_request_yourself"
        : IsPlayerBlockedError(error) ? "friend.they_blocked_you"
        : null;

    public static bool IsSelfBlockedTargetError(string? error) => Says(error, "SELF_BLOCKED_TARGET");

    public static bool IsCannotFriendSelfError(string? error) => Says(error, "CANNOT_FRIEND_SELF", "Cannot friend yourself");

    public static bool IsPlayerBlockedError(string? error) => Says(error, "PLAYER_BLOCKED", "player is blocked", "Receiver has blocked");

    /// <summary>
    /// Text that isn't valid JSON gives null instead of an exception, which lets the caller go on
    /// with the raw text.
    /// </summary>
    public static FriendByCodeRpcResponse? ParseFriendByCodeRpc(string? text)
    {
        try
        {
            return Wire.Read<FriendByCodeRpcResponse>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// One marker anywhere in the text is enough, in any case of letters; a null error matches
    /// none.
    /// </summary>
    static bool Says(string? error, params string[] markers) => markers.Any(marker => error?.Contains(marker, StringComparison.OrdinalIgnoreCase) ?? false);
}
