using System.Text;
using System.Text.Json;
using Nakama;

namespace Brelta.Client;

/// <summary>
/// Lies between the socket and its wire, so that nobody above has to care: events arrive on the game's thread and in their
/// order, a frame that would cut the line is not sent, every request ends within its limit, and a socket that was given up
/// is never heard of again. A line whose other end is gone still calls itself connected, so after a request that nobody
/// answered it has to prove that it lives.
/// </summary>
sealed class GuardedSocket : ISocketAdapter
{
    /// <summary>The server closes a socket that sends it more bytes in one frame.</summary>
    public const int MaxFrameBytes = 4096;

    public const int RequestSeconds = 10;

    /// <summary>The error of a request that was not answered within its limit. The server may have carried it out.</summary>
    public const string NoAnswer = "The request timed out.";

    /// <summary>Whoever comes back to a match waits 25 s for the seat, and must not be cut short.</summary>
    const int ReturnSeconds = 26;

    /// <summary>For the smallest question that there is: who of nobody is online.</summary>
    const double SignOfLifeSeconds = 4;

    readonly ISocketAdapter wire;
    readonly Host host = Host.Current;
    readonly Dictionary<string, Timer> unanswered = [];
    Timer? signOfLifeLimit;

    /// <summary>Counted as they arrive, which may be before the game's busy thread comes to them.</summary>
    volatile int framesHeard;

    bool abandoned;

    public GuardedSocket(ISocketAdapter wire)
    {
        this.wire = wire;
        wire.Connected += () => OnGameThread(() => Connected?.Invoke());
        wire.Closed += reason => OnGameThread(() =>
        {
            FailUnanswered();
            Closed?.Invoke(reason);
        });
        wire.ReceivedError += error => OnGameThread(() =>
        {
            if (!wire.IsConnected)
                FailUnanswered();
            ReceivedError?.Invoke(error);
        });
        wire.Received += bytes =>
        {
            framesHeard++;
            // The wire reads its next frame into the same buffer.
            var frame = bytes.ToArray();
            OnGameThread(() => Deliver(frame));
        };
    }

    public event Action? Connected;
    public event Action<string>? Closed;
    public event Action<Exception>? ReceivedError;
    public event Action<ArraySegment<byte>>? Received;

    /// <summary>A request got no answer, on the socket or beside it. Raised before whoever has asked learns of it.</summary>
    public event Action? AnswerLost;

    /// <summary>The match that the player is on the way back into.</summary>
    public string? ReturnsTo { get; set; }

    public bool IsConnected => !abandoned && wire.IsConnected;

    public bool IsConnecting => !abandoned && wire.IsConnecting;

    public async Task ConnectAsync(Uri uri, int timeout)
    {
        await wire.ConnectAsync(uri, timeout);
        if (abandoned)
            await CloseAsync();
    }

    public async Task CloseAsync()
    {
        if (wire.IsConnected)
            await wire.CloseAsync();
    }

    public async Task SendAsync(ArraySegment<byte> buffer, bool reliable = true, CancellationToken canceller = default)
    {
        if (buffer.Count > MaxFrameBytes)
            throw new FrameNotSentException($"{buffer.Count} bytes are too many for the socket.");
        if (!IsConnected)
            throw new FrameNotSentException("The socket is not connected.");
        var id = RequestIdOf(buffer);
        if (id is not null)
        {
            unanswered[id] = host.After(LimitOf(buffer), () =>
            {
                AskForSignOfLife();
                Fail(id, NoAnswer);
            }, ClockKind.Real);
        }

        try
        {
            await wire.SendAsync(buffer, reliable, canceller);
        }
        catch (Exception) when (id is not null)
        {
            Fail(id, "The socket broke while sending.");
        }
    }

    int LimitOf(ReadOnlySpan<byte> request) => ReturnsTo is { } matchId
        && request.IndexOf("\"match_join\":{"u8) >= 0 && request.IndexOf(Encoding.UTF8.GetBytes(matchId)) >= 0 ? ReturnSeconds : RequestSeconds;

    /// <summary>Called when a request got no answer. The socket is closed if nothing else gets through either.</summary>
    public void AskForSignOfLife()
    {
        AnswerLost?.Invoke();
        if (!IsConnected || signOfLifeLimit is { IsPending: true })
            return;
        var heardBefore = framesHeard;
        signOfLifeLimit = host.After(SignOfLifeSeconds, () =>
        {
            if (framesHeard == heardBefore && !abandoned)
                CloseAsSilent();
        }, ClockKind.Real);
        wire.SendAsync("""{"cid":"sign of life","status_follow":{}}"""u8.ToArray()).IgnoreFailure();
    }

    void CloseAsSilent()
    {
        Abandon().IgnoreFailure();
        FailUnanswered();
        Closed?.Invoke("Nothing came through any more.");
    }

    /// <summary>Gives the socket up: it raises nothing more, whoever listens. The task ends when the wire is closed.</summary>
    public Task Abandon()
    {
        abandoned = true;
        host.Post(FailUnanswered);
        return CloseAsync();
    }

    void OnGameThread(Action raise) => host.Post(() =>
    {
        if (!abandoned)
            raise();
    });

    void Deliver(byte[] frame)
    {
        if (RequestIdOf(frame) is { } id)
        {
            if (!unanswered.Remove(id, out var limit))
                return;
            limit.Cancel();
        }

        Received?.Invoke(frame);
    }

    void FailUnanswered()
    {
        foreach (var id in unanswered.Keys.ToArray())
            Fail(id, "The socket was closed.");
    }

    /// <summary>Answers in the server's place, which is the only way to end a request with an error.</summary>
    void Fail(string id, string why) => Deliver(Encoding.UTF8.GetBytes($$$"""{"cid":"{{{id}}}","error":{"message":"{{{why}}}"}}"""));

    /// <summary>What ties an answer to its request. Events have none.</summary>
    static string? RequestIdOf(ReadOnlySpan<byte> frame)
    {
        try
        {
            var json = new Utf8JsonReader(frame);
            json.Read();
            while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
            {
                if (json.ValueTextEquals("cid"u8))
                    return json.Read() && json.TokenType == JsonTokenType.String && json.GetString() is { Length: > 0 } id ? id : null;
                json.Skip();
            }
        }
        catch (JsonException)
        {
            // The socket reports what it can't read.
        }

        return null;
    }
}
