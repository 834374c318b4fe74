using Nakama;

namespace Brelta.Client;

// Asking the server to do something, by its name.
public partial class NakamaConnection
{
    public const string LastOnlineRpc = "update_last_online";
    public const string SeenRpc = "mark_friend_message_seen";

    /// <summary>The account as it was last fetched. It lists the device id, so it is never logged.</summary>
    public IApiAccount? currentAccount { get; private set; }

    static ConnectionService? Gate => ServiceLocator.TryGet<ConnectionService>(out var service) ? service : null;

    /// <summary>The server's answer, which may be the empty text. Null when it refused, did not answer or was not asked. It never throws.</summary>
    public virtual async Task<string?> RPCCall(string id, string payload)
    {
        if (WhyOffline() is { } why)
        {
            Log.Info("RPC", $"'{id}' skipped — {why}.");
            return null;
        }

        if (Gate?.BlockRpcAndShowDisconnectIfSocketDown(id) == true)
            return null;
        if (Socket is { IsConnected: true } socket)
        {
            try
            {
                return Heard(id, await socket.RpcAsync(id, payload));
            }
            catch (Exception error)
            {
                Log.Warning("RPC", $"Socket.RpcAsync '{id}' failed ({error.GetType().Name}): {error.Message}");
                if (error.Message == GuardedSocket.NoAnswer && !IsQuestion(id))
                    NoteUnansweredChange();
                else if (error is not FrameNotSentException && socket.IsConnected)
                    NoteAnswer(id, isRefusal: true);
                else if (error is not FrameNotSentException && !IsQuestion(id))
                    ServerChange.NoteSilence();
                // Whatever may have reached the server is not sent again: it could be a purchase.
                if (error is not FrameNotSentException || Gate?.BlockRpcAndShowDisconnectIfSocketDown(id) == true)
                    return null;
            }
        }

        return await CallOverHttp(id, payload);
    }

    static string Heard(string id, IApiRpc? answer)
    {
        var text = answer?.Payload ?? "";
        NoteAnswer(id, IsRefusal(text));
        return text;
    }

    /// <param name="isRefusal">The server says no, or answers with an error.</param>
    static void NoteAnswer(string id, bool isRefusal)
    {
        if (IsQuestion(id) || !ServiceLocator.TryGet<AllData>(out var data))
            return;
        data.OutdateRecordsUnderWay();
        if (!isRefusal)
            return;
        ServerChange.NoteRefusal();
        data.DoubtPlayer();
    }

    static bool IsRefusal(string answer) => Wire.TryParse(answer) is { } reply && !WireValues.ReadOptionalBool(reply["success"], true);

    /// <summary>
    /// A mere question has booked nothing, and each new record asks some of them again. Nor has the note that a message was seen, which
    /// every line in an open chat sends.
    /// </summary>
    static bool IsQuestion(string id) => id.Contains("get", StringComparison.OrdinalIgnoreCase) || id.Split('_')[0] is "fetch" or "check" or "list" or "is" || id == SeenRpc;

    /// <summary>What the server may have done, though nobody knows: its answer was lost, or is late.</summary>
    static void NoteUnansweredChange()
    {
        ServerChange.NoteSilence();
        if (ServiceLocator.TryGet<AllData>(out var data))
            data.RereadPlayerSoon();
    }

    static void NoteLostAnswer()
    {
        HomePanel.NoteLostAnswer();
        if (ServiceLocator.TryGet<AllData>(out var data))
            data.FollowUps.NoteLostAnswer();
    }

    static string? WhyOffline()
    {
        if (Gate is { UserChoseOfflineMode: true })
            return "offline mode";
        return ServiceLocator.TryGet<AllData>(out var data) && data.connectionState == ConnectionState.Offline ? "connection state Offline" : null;
    }

    async Task<string?> CallOverHttp(string id, string payload)
    {
        if (Client is null || Session is null)
        {
            Log.Warning("RPC", $"RPC Call of {id} returned no payload (socket and HTTP fallback both failed or empty).");
            return null;
        }

        try
        {
            var answer = await Client.RpcAsync(Session, id, payload);
            Log.Info("RPC", $"'{id}' succeeded via Client.RpcAsync (HTTP fallback).");
            return Heard(id, answer);
        }
        catch (Exception error)
        {
            Log.Warning("RPC", $"Client.RpcAsync '{id}' failed ({error.GetType().Name}): {error.Message}");
            if (error is ApiResponseException)
                NoteAnswer(id, isRefusal: true);
            return null;
        }
    }

    /// <summary>A call that the start must not hang on. A late answer is dropped.</summary>
    /// <exception cref="TimeoutException">The time has passed.</exception>
    public async Task<string?> RPCCallWithTimeout(string id, string payload, int timeoutMs)
    {
        var socket = Socket;
        var call = IsQuestion(id) ? AskTwice(id, payload, timeoutMs / 2000.0) : RPCCall(id, payload);
        if (await call.EndsWithin(timeoutMs / 1000.0))
            return await call;
        // The silence of an earlier line says nothing about the present one.
        if (Socket == socket)
            Gate?.NotifyUserRpcTimedOut(id);
        throw new TimeoutException($"RPC '{id}' timed out after {timeoutMs}ms.");
    }

    /// <summary>One answer that doesn't come tells little of the line.</summary>
    async Task<string?> AskTwice(string id, string payload, double patience)
    {
        var call = RPCCall(id, payload);
        return await (await call.EndsWithin(patience) ? call : await Task.WhenAny(call, RPCCall(id, payload)));
    }

    /// <summary>Tells the server when the player was last here. Nobody waits for it, and without a session nothing is sent.</summary>
    public void UpdateLastOnlineBestEffort()
    {
        if (Client is not null && Session is not null)
            Engine.Host.Current.FinishBeforeEnd(UpdateLastOnlineAsync());
    }

    public async Task UpdateLastOnlineAsync()
    {
        try
        {
            await LoggedIn.RpcAsync(Session, LastOnlineRpc, "{}");
        }
        catch (Exception error)
        {
            Log.Warning("LastOnline", $"{LastOnlineRpc}: {error.Message}");
        }
    }

    IClient LoggedIn => Session is not null && Client is { } client ? client : throw new InvalidOperationException("Nobody is logged in.");

    public virtual async Task<IApiAccount> GetAccount()
    {
        var asking = Session;
        var account = await LoggedIn.GetAccountAsync(asking);
        // After another login it is that of the player from before.
        if (asking == Session)
            currentAccount = account;
        return account;
    }

    /// <summary>The users with these ids; null when they can't be had.</summary>
    [Spare]
    public async Task<IApiUsers?> GetUsers(IEnumerable<string> playerIds)
    {
        try
        {
            return await LoggedIn.GetUsersAsync(Session, playerIds);
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"GetUsers failed: {Describe(error)}");
            return null;
        }
    }

    [Spare]
    public async Task UpdateName(string name) => await LoggedIn.UpdateAccountAsync(Session, GetUsername, name);
}
