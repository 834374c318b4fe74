namespace Brelta.Client;

/// <summary>
/// Every call to the game server goes through here: one member for each, in the file of its group. This file is the frame
/// that they share. It sends, reads, and turns whatever goes wrong into one warning and the member's failure value.
/// </summary>
public partial class ServerHandler(NakamaConnection connection, StaticData staticData)
{
    /// <summary>The limit of the calls that the start of the game waits for.</summary>
    public const int ConnectRpcTimeoutMs = 5000;

    const string FailedTo = "=====>Error::::: Failed to ";

    readonly NakamaConnection connection = connection;
    readonly StaticData staticData = staticData;

    public bool IsConnected => connection.IsConnected;

    public string GetMyId => connection.GetUserId;

    /// <summary>A call whose reply is handed on as text.</summary>
    /// <param name="warning">What the log says before the reason of a failure.</param>
    Task<ServerResult<string>> Raw(string id, object? payload, string warning, string? failure = "", int? timeoutMs = null) =>
        Attempt(warning, () => Send(id, payload, timeoutMs), failure);

    /// <summary>Any work with the server. It has succeeded unless it throws: a search that finds nothing has no data, and one that failed no success.</summary>
    static Task<ServerResult<T>> Attempt<T>(string warning, Func<Task<T?>> work, T? failure = default) =>
        Guard(warning, async () => new ServerResult<T>(true, await work()), new ServerResult<T>(false, failure));

    /// <summary>Work that decides by itself what it gives.</summary>
    static Task<T> Guard<T>(string warning, Func<Task<T>> work, T failure) => Guard(warning, work, _ => failure);

    static async Task<T> Guard<T>(string warning, Func<Task<T>> work, Func<Exception, T> failure)
    {
        try
        {
            return await work();
        }
        catch (Exception error)
        {
            Warn(warning + error.Message);
            return failure(error);
        }
    }

    /// <summary>The reply's text; null when the call was skipped or got no answer. Throws when the time is over.</summary>
    /// <param name="payload">A record, an anonymous object or a JSON node. A text goes as it is, null as an empty object.</param>
    Task<string?> Send(string id, object? payload = null, int? timeoutMs = null)
    {
        var text = payload as string ?? (payload is null ? "{}" : Wire.Write(payload));
        return timeoutMs is { } limit ? connection.RPCCallWithTimeout(id, text, limit) : connection.RPCCall(id, text);
    }

    /// <summary>The reply as a record. Throws when there is none or it can't be read.</summary>
    async Task<T> Ask<T>(string id, object? payload = null, int? timeoutMs = null) where T : class =>
        Wire.Read<T>(Answered(await Send(id, payload, timeoutMs))) ?? throw new InvalidDataException("The reply is empty.");

    /// <summary>The reply as a record; null when it holds nothing. Throws without an answer, and when it can't be read.</summary>
    async Task<T?> AskOrNull<T>(string id, object? payload = null) where T : class => Wire.Read<T>(Answered(await Send(id, payload)));

    /// <summary>A call that must not count as done unless the server did it: throws without an answer, and when it says no.</summary>
    async Task<string> Demand(string id, object? payload = null)
    {
        var reply = Answered(await Send(id, payload));
        return Wire.TryParse(reply) is { } answer && !WireValues.ReadOptionalBool(answer["success"], true)
            ? throw new InvalidOperationException(WireValues.ReadText(answer["error"]) ?? "The server refused.")
            : reply;
    }

    static string Answered(string? reply) => reply ?? throw new InvalidOperationException("The server did not answer.");

    /// <summary>A line that begins with a tag in brackets is logged under that tag.</summary>
    static void Warn(string line)
    {
        if (line.StartsWith('[') && line.Split("] ", 2) is [var tag, var text])
            Log.Warning(tag[1..], text);
        else
            Log.Warning(nameof(ServerHandler), line);
    }

    public static string TruncateForLog(string? text, int maxLength) => text?.Length > maxLength ? $"{text[..maxLength]}..." : text ?? "";
}
