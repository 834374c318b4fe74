namespace Brelta.Client;

// Matches that looked like online ones: the device played them and reports how they went.
public partial class ServerHandler
{
    sealed class FakeOnlineStartRpcResponse
    {
        public bool success { get; set; }
        public string? fakeOnlineGameId { get; set; }
    }

    sealed class FakeOnlineSubmitRpcResponse : RpcResponseBase
    {
        public string? error_code { get; set; }

        public bool IsGameNotStarted => !success && "GAME_NOT_STARTED".Equals(error ?? error_code, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The id of the new game, null when the server opened none.</summary>
    public Task<string?> StartFakeOnlineGameAsync(string? fakeOnlineGameId = null) => Guard("start_fake_online_game failed: ", async () =>
    {
        var reply = Wire.Read<FakeOnlineStartRpcResponse>(await Send("start_fake_online_game", Present(("fakeOnlineGameId", fakeOnlineGameId))));
        return reply is { success: true, fakeOnlineGameId: { Length: > 0 } id } ? id : null;
    }, _ => null);

    /// <summary>The server's reply as it is; null when there was none.</summary>
    public Task<string?> SubmitFakeOnlineResultAsync(int rank, int addingTessik, string? fakeOnlineGameId, bool retryOnGameNotStarted) =>
        Guard("submit_fake_online_result failed: ", async () =>
        {
            if (rank is < 1 or > 4)
                return null;
            var reply = await Send("submit_fake_online_result",
                Present(("rank", rank), ("fakeOnlineGameId", fakeOnlineGameId), ("addingTessik", addingTessik == 0 ? null : addingTessik)));
            if (string.IsNullOrEmpty(reply))
                return null;
            // The server may have forgotten the game. It then opens one after the fact.
            return Wire.Read<FakeOnlineSubmitRpcResponse>(reply) is { IsGameNotStarted: true } && retryOnGameNotStarted && await StartFakeOnlineGameAsync() is { } newId
                ? await SubmitFakeOnlineResultAsync(rank, addingTessik, newId, retryOnGameNotStarted: false)
                : reply;
        }, _ => null);
}
