using System.Text;
using Nakama;

namespace Brelta.Testbed;

/// <summary>
/// The way from one client to the server, and all that can go wrong on it. On a socket nothing overtakes; each call over HTTP goes its own way.
/// </summary>
/// <param name="post">Runs work in the client's turn.</param>
public sealed class MemoryLine(World world, string name, Action<Action> post) : IHttpAdapter
{
    /// <summary>Nobody waits longer for an answer, but for the one that leads back into a match.</summary>
    const double MaxPatienceSeconds = 10;

    /// <summary>The <see cref="Delay"/> of a good line: a tenth of a second there and back.</summary>
    public const double UsualDelay = 0.05;

    readonly List<MemorySocket> sockets = [];
    readonly List<MemoryVoiceLink> voiceLinks = [];
    readonly List<TaskCompletionSource<string>> unanswered = [];
    readonly List<string> answersToLose = [];
    double lastUp, lastDown;
    int breaks;

    /// <summary>Seconds for each way.</summary>
    public double Delay { get; set; } = UsualDelay;

    /// <summary>Up to so many seconds more, by chance.</summary>
    public double Jitter { get; set; }

    /// <summary>Swallows everything, and neither side is told.</summary>
    public bool IsSilent { get; set; }

    /// <summary>
    /// Of the answers to requests that change something, and of a tenth of the others: one half never comes, the other when nobody
    /// waits for it any more.
    /// </summary>
    public double SpoilsAnswers { get; set; }

    /// <summary>The last request whose answer was spoiled by chance.</summary>
    public Packet? Spoiled { get; private set; }

    /// <summary>The voice server can't be reached, as behind a firewall. Who is connected to it is no longer.</summary>
    public bool BlocksVoice
    {
        get;
        set
        {
            field = value;
            if (value)
                voiceLinks.ForEach(link => link.Break());
        }
    }

    /// <summary>With 3, every third packet of this client's speech is lost; 0 loses none.</summary>
    public int LosesEveryNthSound { get; set; }

    /// <summary>The client is on another machine than the server.</summary>
    public bool IsFromAfar { get; set; }

    public bool IsCut { get; private set; }

    /// <summary>What the client does while a socket is dead and has not said so yet.</summary>
    internal Action? DiedUnheard { get; set; }

    public ILogger? Logger { get; set; }

    public TransientExceptionDelegate TransientExceptionDelegate => static _ => false;

    internal GameServer? Server => IsCut ? null : world.ServerOrNull;

    /// <summary>What has reached the server, by a name as <see cref="Packet.Is"/> takes it.</summary>
    public List<Packet> Sent(string what) => world.Traffic.FindAll(packet => packet.Line == name && packet.Is(what));

    /// <summary>The server notices at once, the client a moment later. What is under way is lost, and nothing gets through until <see cref="Mend"/>.</summary>
    public void Cut()
    {
        IsCut = true;
        Break();
    }

    public void Mend() => (IsCut, IsSilent) = (false, false);

    /// <summary>The next such request is carried out, but never answered.</summary>
    /// <param name="what">A name as <see cref="Packet.Is"/> takes it.</param>
    public void LoseAnswerTo(string what) => answersToLose.Add(what);

    public ISocketAdapter NewSocket()
    {
        sockets.Add(new MemorySocket(this, world));
        return sockets[^1];
    }

    public Client.IVoiceLink NewVoiceLink()
    {
        voiceLinks.Add(new MemoryVoiceLink(this));
        return voiceLinks[^1];
    }

    public Task<string> SendAsync(string method, Uri uri, IDictionary<string, string> headers, byte[]? body, int timeoutSec = 3, CancellationToken? userCancelToken = null)
    {
        var call = new WebCall(method, uri, headers.TryGetValue("Authorization", out var authorization) ? authorization : null, body ?? []) { IsFromAfar = IsFromAfar };
        var result = new TaskCompletionSource<string>();
        unanswered.Add(result);
        Carry(() =>
        {
            if (Server is not { } server)
            {
                Fail(result);
                return;
            }

            var lateness = LatenessOfAnswer(Record(toServer: true, $"{method} {uri.PathAndQuery}", call.Body));
            var answer = server.Answer(call);
            Carry(() => post(() => Finish(result, answer)), lateness);
        });
        return result.Task;
    }

    void Finish(TaskCompletionSource<string> result, WebAnswer answer)
    {
        unanswered.Remove(result);
        Record(toServer: false, $"{answer.Status}", answer.Body);
        var text = Encoding.UTF8.GetString(answer.Body);
        if (answer.Status == 200)
            result.TrySetResult(text);
        else if (JsonNode.Parse(text) is { } error)
            result.TrySetException(new ApiResponseException(answer.Status, (string?)error["message"], (int)error["code"]!));
    }

    void Fail(TaskCompletionSource<string> result)
    {
        unanswered.Remove(result);
        post(() => result.TrySetException(new HttpRequestException("The server can't be reached.")));
    }

    internal void Break()
    {
        breaks++;
        foreach (var socket in sockets)
            socket.Break();
        voiceLinks.ForEach(link => link.Break());
        foreach (var result in unanswered.ToArray())
            Fail(result);
    }

    /// <summary>How many seconds too late the answer to this request sets out: 0 for nearly all, without end for one that is lost.</summary>
    internal double LatenessOfAnswer(Packet request)
    {
        if (answersToLose.Find(request.Is) is { } what)
        {
            answersToLose.Remove(what);
            return double.PositiveInfinity;
        }

        if (SpoilsAnswers == 0 || world.Random.NextDouble() >= (request.IsChange ? SpoilsAnswers : SpoilsAnswers / 10))
            return 0;
        Spoiled = request;
        return world.Random.Next(2) == 0 ? double.PositiveInfinity : MaxPatienceSeconds + world.Random.NextDouble() * MaxPatienceSeconds;
    }

    internal Packet Record(bool toServer, string? head, byte[] body)
    {
        world.Traffic.Add(new Packet(world.Seconds, name, toServer, head, body));
        return world.Traffic[^1];
    }

    internal void Post(Action work) => post(work);

    internal void Up(Action arrive) => CarryInOrder(ref lastUp, arrive);

    internal void Down(Action arrive) => CarryInOrder(ref lastDown, () => post(arrive));

    /// <summary>The time that something takes that sets out now.</summary>
    double Way() => Delay + (Jitter > 0 ? world.Random.NextDouble() * Jitter : 0);

    void CarryInOrder(ref double last, Action arrive)
    {
        last = Math.Max(last, world.Seconds + Way());
        CarryUntil(last, arrive);
    }

    /// <summary>Has something arrive after its time on the way, past whatever else is under way.</summary>
    internal void Carry(Action arrive, double lateness = 0)
    {
        if (double.IsFinite(lateness))
            CarryUntil(world.Seconds + lateness + Way(), arrive);
    }

    void CarryUntil(double arrival, Action arrive)
    {
        var breaksBefore = breaks;
        world.At(arrival, () =>
        {
            if (breaks == breaksBefore && !IsSilent)
                arrive();
        });
    }
}
