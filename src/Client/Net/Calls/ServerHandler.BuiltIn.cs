using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client;

// What the calls about people share. The server's built-in operations pass no gate: without a line they throw, like any failure.
public partial class ServerHandler
{
    const string NotLoggedIn = "Nobody is logged in.";

    IClient Api => connection.Client ?? throw new InvalidOperationException(NotLoggedIn);

    ISession Login => connection.Session ?? throw new InvalidOperationException(NotLoggedIn);

    ISocket Line => connection.Socket ?? throw new InvalidOperationException("socket not connected");

    /// <summary>Work that brings nothing back. Its data is the empty text, or the reason of its failure.</summary>
    static Task<ServerResult<string>> Act(string warning, Func<Task> work) => Act(warning, work, error => error.Message);

    static Task<ServerResult<string>> Act(string warning, Func<Task> work, Func<Exception, string?> failure) => Guard(warning, async () =>
    {
        await work();
        return new ServerResult<string>(true, "");
    }, error => new(false, failure(error)));

    /// <summary>Has the server put a notification into another player's inbox. The reply is the caller's to read or not.</summary>
    Task<string?> Notify(string id, string? senderId, string? receiverId, string subject, object content) =>
        Send(id, new { receiver_id = receiverId, sender_id = senderId, subject, content });

    /// <summary>Only the flag and the word count; a number does not.</summary>
    static bool SaysSuccess(JsonObject reply) => "true".Equals(WireValues.ReadText(reply["success"]), StringComparison.OrdinalIgnoreCase);

    /// <summary>A payload without the keys that have no value.</summary>
    static JsonObject Present(params ReadOnlySpan<(string Key, JsonNode? Value)> entries)
    {
        var payload = new JsonObject();
        foreach (var (key, value) in entries)
        {
            if (value is not null && value.ToString() != "" && value is not JsonArray { Count: 0 })
                payload[key] = value;
        }

        return payload;
    }

    static JsonArray ArrayOf(IEnumerable<string>? ids) => [.. (ids ?? []).Select(id => (JsonNode?)id)];
}
