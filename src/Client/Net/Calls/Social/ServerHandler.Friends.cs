/*
 * Handles friendships, requests and blocks, each kind with its own way to report failure. Friend
 * requests sent by RPC go through AskForFriendship, which puts a short reason in the result's
 * Error. Block calls go through AskBlocks, which parses the reply into a record and copies its
 * error. Accepting, declining and removing use the Nakama client inside Act.
 */
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

// Friends, requests both ways, and blocked players.
public partial class ServerHandler
{
    /// <summary>The most that one listing of the friends holds.</summary>
    public const int FriendsPage = 100;

    /// <summary>One page of every state: friends, requests both ways and blocked players.</summary>
    public Task<ServerResult<List<IApiFriend>>> GetFriendsList() => Attempt<List<IApiFriend>>(FailedTo + "fetch friends :",
        async () => [.. (await Api.ListFriendsAsync(Login, state: null, FriendsPage)).Friends]);

    /// <summary>Whether the server refuses to tell of the chat with them, as it does to strangers. Without an answer it refuses nothing.</summary>
    public async Task<bool> IsStranger(string userId)
    {
        try
        {
            // Goes over Line directly and not through Send, which gives null for a missing answer.
            // Here the exception itself is needed, since the catch judges by its message.
            var answer = await Line.RpcAsync(LastMessageRpc, Wire.Write(new { friendId = userId }));
            return Wire.Read<FriendLastMessageResponse>(answer.Payload) is { success: false };
        }
        catch (Exception error)
        {
            Warn($"{nameof(IsStranger)}: {error.Message}");
            // An error counts as a refusal only while the connection stands and the message is not
            // the one for a missing answer. If the connection drops during the call, the result is
            // false. An unreadable reply also ends here and can count as a refusal.
            return IsConnected && error.Message != GuardedSocket.NoAnswer;
        }
    }

    /// <summary>
    /// In Nakama, adding a user who has already sent a request accepts it.
    /// </summary>
    public Task<ServerResult<string>> AcceptFriend(string userId) => Act(FailedTo + "AcceptFriend :", () => Api.AddFriendsAsync(Login, [userId]));

    /// <summary>
    /// The same client call that RemoveFriend makes: deleting also removes a request that is still
    /// pending.
    /// </summary>
    public Task<ServerResult<string>> DeclineFriend(string userId) => Act(FailedTo + "DeclineFriend :", () => Api.DeleteFriendsAsync(Login, [userId]));

    public Task<ServerResult<string>> RequestFriend(string userId)
    {
        Log.Info(nameof(ServerHandler), $"userId =============>{userId}");
        return AskForFriendship(nameof(RequestFriend), "send_friend_request", new { targetUserId = userId });
    }

    public Task<ServerResult<string>> SendFriendRequestByCode(string code) => AskForFriendship(nameof(SendFriendRequestByCode), "sendfriendbycode", new { code });

    /// <summary>A reply that says nothing of its success counts as sent.</summary>
    Task<ServerResult<string>> AskForFriendship(string member, string id, object payload) => Guard<ServerResult<string>>($"{FailedTo}{member} :", async () =>
    {
        var text = await Send(id, payload);
        // Covers a skipped or unanswered call too, for which Send gives null.
        if (string.IsNullOrEmpty(text))
            return new(false, null, "empty_response");
        // Only an object that has a success field and denies it fails. So
        // {"success":false,"error":"blocked"} gives the Error "blocked", while {} or plain text
        // succeeds. The raw text stays in the data either way.
        return Wire.TryParse(text) is { } reply && reply.ContainsKey("success") && !SaysSuccess(reply)
            ? new(false, text, WireValues.ReadText(reply["error"]) ?? "request_failed")
            : new(true, text);
    }, error => new(false, error.Message, error.Message));

    /// <param name="channelId">Their chat, when it was joined.</param>
    public Task<ServerResult<string>> RemoveFriend(string? senderId, string friendToRemove, string? channelId) => Act(FailedTo + "RemoveFriend :", async () =>
    {
        // Deleting comes first: if it throws, the other player is not told and the chat stays
        // joined.
        await Api.DeleteFriendsAsync(Login, [friendToRemove]);
        await Notify("remove_friend_notification", senderId, friendToRemove, "Remove Friend", new { message = "" });
        // The friendship is over whether or not the chat can be left.
        if (!string.IsNullOrEmpty(channelId))
            await Act("RemoveFriend chat leave ignored: ", () => Line.LeaveChatAsync(channelId));
    });

    [Spare]
    public async Task<bool> declineFriendshipRequest(string? senderId, string receieverId, string? playerName) => (await Act("",
        () => Notify("decline_friend_request_notification", senderId, receieverId, "Decline FriendShip Request", new { playerName }))).Success;

    /// <summary>
    /// The data is an empty text after an exception but null, with success, when the call was
    /// skipped or unanswered. Callers must allow for both.
    /// </summary>
    public Task<ServerResult<string>> FetchSuggestPlayers(int limit) => Raw("custom_leaderboard_get_random", new { limit }, FailedTo + "fetch suggestPlayers :");

    public Task<ServerResult<PlayerBlocksRpcResponse>> BlockPlayer(string targetUserId) => AskBlocks(nameof(BlockPlayer), "block_player", new { targetUserId });

    public Task<ServerResult<PlayerBlocksRpcResponse>> UnblockPlayer(string targetUserId) => AskBlocks(nameof(UnblockPlayer), "unblock_player", new { targetUserId });

    public Task<ServerResult<PlayerBlocksRpcResponse>> GetBlockedPlayers() => AskBlocks(nameof(GetBlockedPlayers), "get_blocked_players", null);

    Task<ServerResult<PlayerBlocksRpcResponse>> AskBlocks(string member, string id, object? payload) => Guard($"{FailedTo}{member} :", async () =>
    {
        // The parser turns a bad reply into a record with an error instead of throwing. A refused
        // or unreadable reply thus fails with data, while an exception from Send fails with null
        // data and its message.
        var reply = ParsePlayerBlocksRpcResponse(await Send(id, payload));
        return new ServerResult<PlayerBlocksRpcResponse>(reply.success, reply, reply.error);
    }, error => new(false, null, error.Message));

    /// <summary>
    /// Gives a record for any input, null included. Its success stays false unless the reply holds
    /// a success field that reads as true.
    /// </summary>
    public static PlayerBlocksRpcResponse ParsePlayerBlocksRpcResponse(string? raw)
    {
        if (string.IsNullOrEmpty(raw))
            return new() { error = "empty_response" };
        try
        {
            // Read gives null for the JSON text null. Throwing sends that case to the same catch
            // as malformed text.
            var reply = Wire.Read<JsonObject>(raw) ?? throw new InvalidDataException("The reply is no object.");
            // The ids are read lazily, and the spread runs that reading inside the try, so an
            // error in one entry fails the whole reply. For the shapes of the list:
            // {"0":"a","1":"b"} yields a and b, while {"a":true,"b":false} yields a and null.
            return new()
            {
                success = WireValues.ReadOptionalBool(reply["success"], false),
                error = WireValues.ReadText(reply["error"]),
                blocked_user_id = WireValues.ReadText(reply["blocked_user_id"]),
                unblocked_user_id = WireValues.ReadText(reply["unblocked_user_id"]),
                blocked_ids = [.. Named(ReadBlockedIds(reply["blocked_ids"]))],
            };
        }
        catch (Exception error)
        {
            Warn($"ParsePlayerBlocksRpcResponse failed: {error.Message}; raw={raw}");
            return new() { error = error.Message };
        }
    }

    /// <summary>The ids of the blocked players, which come as a list, as an object keyed by position, or as a set keyed by the id.</summary>
    static IEnumerable<string?> ReadBlockedIds(JsonNode? ids) => ids switch
    {
        JsonArray list => list.Select(WireValues.ReadText),
        JsonObject map => map.Select(entry => int.TryParse(entry.Key, out _) ? WireValues.ReadText(entry.Value)
            : entry.Value?.ToJsonString() is null or "false" ? null
            : entry.Key),
        _ => [],
    };
}
