using System.Text.Json.Nodes;

namespace Brelta.Client;

// Matches that looked like online ones: the device played them and reports how they went.
public partial class ServerHandler
{
    /// <summary>The server's reply as it is; none when there was none.</summary>
    public async Task<string?> SubmitFakeOnlineResultAsync(int rank, int addingTessik, string? fakeOnlineGameId, bool retryOnGameNotStarted)
    {
        if (rank is < 1 or > 4)
            return null;
        try
        {
            var payload = new JsonObject { ["rank"] = rank };
            if (!string.IsNullOrEmpty(fakeOnlineGameId))
                payload["fakeOnlineGameId"] = fakeOnlineGameId;
            if (addingTessik != 0)
                payload["addingTessik"] = addingTessik;
            var reply = await connection.RPCCall("submit_fake_online_result", payload.ToJsonString());
            if (string.IsNullOrEmpty(reply))
                return null;
            // The server may have forgotten the game. It then opens one after the fact.
            return retryOnGameNotStarted && IsGameNotStarted(reply) && await StartFakeOnlineGameAsync() is { } newId
                ? await SubmitFakeOnlineResultAsync(rank, addingTessik, newId, retryOnGameNotStarted: false)
                : reply;
        }
        catch (Exception error)
        {
            Log.Warning(nameof(ServerHandler), $"submit_fake_online_result failed: {error.Message}");
            return null;
        }
    }

    static bool IsGameNotStarted(string reply) => JsonNode.Parse(reply) is JsonObject answer
        && !WireValues.ReadOptionalBool(answer["success"], false)
        && "GAME_NOT_STARTED".Equals(WireValues.ReadText(answer["error"] ?? answer["error_code"]), StringComparison.OrdinalIgnoreCase);

    /// <summary>The id of the new game, none when the server opened none.</summary>
    public async Task<string?> StartFakeOnlineGameAsync(string? fakeOnlineGameId = null)
    {
        try
        {
            var payload = new JsonObject();
            if (!string.IsNullOrEmpty(fakeOnlineGameId))
                payload["fakeOnlineGameId"] = fakeOnlineGameId;
            var reply = await connection.RPCCall("start_fake_online_game", payload.ToJsonString());
            return JsonNode.Parse(reply ?? "{}") is JsonObject answer && WireValues.ReadOptionalBool(answer["success"], false)
                && WireValues.ReadText(answer["fakeOnlineGameId"]) is { Length: > 0 } id ? id : null;
        }
        catch (Exception error)
        {
            Log.Warning(nameof(ServerHandler), $"start_fake_online_game failed: {error.Message}");
            return null;
        }
    }
}
