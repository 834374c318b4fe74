using System.Text;
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Client.Tests;

/// <summary>
/// The server's built-in operations, answering what the test has written down. A request is named by its method and path, as
/// "GET /v2/friend", or by its frame, as "channel_join". Any other gets an empty answer.
/// </summary>
public sealed class ScriptedBuiltIns : IHttpAdapter, ISocketAdapter
{
    public const string Me = "me";

    readonly Dictionary<string, string?[]> replies = [];

    public ScriptedBuiltIns(DateTimeOffset now)
    {
        var claims = $$"""{"uid":"{{Me}}","usn":"{{Me}}","exp":{{now.AddYears(5).ToUnixTimeSeconds()}}}""";
        var token = $"e30.{Convert.ToBase64String(Encoding.UTF8.GetBytes(claims))}.x";
        Answer("POST /v2/account/authenticate/device", $"{{'token':'{token}','refresh_token':'{token}'}}");
    }

    public event Action? Connected;
    public event Action<string>? Closed;
    public event Action<ArraySegment<byte>>? Received;
    public event Action<Exception>? ReceivedError { add { } remove { } }

    /// <summary>Each request as its name and its query or content.</summary>
    public List<(string Name, string Detail)> Sent { get; } = [];

    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    public bool IsConnected { get; private set; }

    public bool IsConnecting => false;

    /// <summary>The replies in their order; the last one stays, and none is a refusal. Single quotes stand for double ones.</summary>
    public void Answer(string request, params string?[] texts) => replies[request] = [.. texts.Select(text => text?.Replace('\'', '"'))];

    public void Refuse(string request) => replies[request] = [null];

    public IEnumerable<string> Asked(string request) => Sent.Where(sent => sent.Name == request).Select(sent => sent.Detail);

    string? Reply(string request, string detail)
    {
        Sent.Add((request, detail));
        var texts = replies.GetValueOrDefault(request) ?? ["{}"];
        if (texts.Length > 1)
            replies[request] = texts[1..];
        return texts[0];
    }

    public Task<string> SendAsync(string method, Uri uri, IDictionary<string, string> headers, byte[] body, int timeoutSec = 3, CancellationToken? userCancelToken = null) =>
        Reply($"{method} {uri.AbsolutePath}", Uri.UnescapeDataString(uri.Query).Trim('?', '&')) is { } text
            ? Task.FromResult(text)
            : Task.FromException<string>(new ApiResponseException(400, "refused", 3));

    public Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default)
    {
        var frame = JsonNode.Parse(buffer.AsSpan())!.AsObject();
        var (name, content) = frame.First(entry => entry.Value is JsonObject);
        var answer = JsonNode.Parse(Reply(name, content!.ToJsonString().Replace('"', '\'')) ?? """{"error":{"message":"refused"}}""")!;
        answer["cid"] = frame["cid"]?.DeepClone();
        Received?.Invoke(Encoding.UTF8.GetBytes(answer.ToJsonString()));
        return Task.CompletedTask;
    }

    public Task ConnectAsync(Uri uri, int timeout)
    {
        IsConnected = true;
        Connected?.Invoke();
        return Task.CompletedTask;
    }

    public Task CloseAsync()
    {
        IsConnected = false;
        Closed?.Invoke("");
        return Task.CompletedTask;
    }
}
