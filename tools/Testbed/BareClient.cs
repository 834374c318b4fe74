using System.Text;
using Nakama;

namespace Brelta.Testbed;

/// <summary>A player without a game, for trying the server and for being somebody's friend. Its calls return when they are answered.</summary>
public sealed class BareClient
{
    readonly World world;
    readonly List<JsonObject> frames = [];
    ISocketAdapter wire = null!;
    int requests;

    /// <summary>Not yet logged in. Two of the same name are the same player.</summary>
    public BareClient(World world, string name)
    {
        this.world = world;
        Name = name;
        Line = world.NewLine(name, world.Post);
        Line.Delay = 0;
        Client = new Nakama.Client(World.Address, world.Settings.ServerKey, Line);
    }

    public string Name { get; }

    public string DeviceId => $"device-of-{Name}";

    public MemoryLine Line { get; }

    /// <summary>The package's own; wait for its calls with <see cref="World.Wait{T}"/>.</summary>
    public IClient Client { get; }

    public ISession Session { get; private set; } = null!;

    public ISocket Socket { get; private set; } = null!;

    public string UserId => Session.UserId;

    /// <summary>A copy of what the server holds now.</summary>
    public Account Account => world.AccountOf(UserId);

    public BareClient LogIn()
    {
        Session = world.Wait(() => Client.AuthenticateDeviceAsync(DeviceId));
        return this;
    }

    /// <summary>Opens a new socket.</summary>
    public BareClient Connect(bool appearOnline = true)
    {
        wire = Line.NewSocket();
        wire.Received += frame => frames.Add(JsonNode.Parse(frame)!.AsObject());
        Socket = Nakama.Socket.From(Client, wire);
        world.Wait(() => Socket.ConnectAsync(Session, appearOnline));
        return this;
    }

    public void Disconnect() => world.Wait(Socket.CloseAsync);

    /// <summary>A remote call over the socket. Gives its reply, which may be a refusal; an error of the protocol is thrown.</summary>
    public JsonNode Call(string id, object? payload = null)
    {
        var answer = Ask("rpc", new { id, payload = ServerJson.Write(payload ?? "{}") });
        return JsonNode.Parse((string?)answer["rpc"]?["payload"] ?? throw new InvalidOperationException($"{id}: {answer["error"]?["message"]}"))!;
    }

    /// <summary>Sends a message, and gives the whole frame that answers it.</summary>
    public JsonObject Ask(string kind, object body)
    {
        var cid = $"bare-{++requests}";
        SendFrame(Encoding.UTF8.GetBytes($$"""{"cid":"{{cid}}","{{kind}}":{{ServerJson.Write(body)}}}"""));
        JsonObject? answer = null;
        world.PlayUntil(() => (answer = frames.FindLast(frame => (string?)frame["cid"] == cid)) is not null || !wire.IsConnected, atMost: 10);
        frames.Remove(answer ?? throw new InvalidOperationException($"The socket of {Name} was closed."));
        return answer;
    }

    /// <summary>Sends a message that wants no answer.</summary>
    public void Tell(string kind, object body) => SendFrame(Encoding.UTF8.GetBytes($$"""{"{{kind}}":{{ServerJson.Write(body)}}}"""));

    public void SendFrame(byte[] frame) => world.Wait(() => wire.SendAsync(frame));

    /// <summary>The bodies of the events of this kind that have arrived since it was last asked for.</summary>
    public List<JsonNode> Take(string kind)
    {
        world.Deliver();
        var taken = frames.FindAll(frame => frame.ContainsKey(kind) && !frame.ContainsKey("cid"));
        frames.RemoveAll(taken.Contains);
        return taken.ConvertAll(frame => frame[kind]!);
    }

    /// <summary>The notices that have been pushed since this was last asked.</summary>
    public List<JsonNode> TakeNotices() => [.. Take("notifications").SelectMany(batch => batch["notifications"]!.AsArray()).OfType<JsonNode>()];

    /// <summary>Gives the answer's body, or throws <see cref="ApiResponseException"/>.</summary>
    /// <param name="line">"GET /v2/friend?limit=100"</param>
    public JsonNode Http(string line, object? body = null)
    {
        var words = line.Split(' ', 2);
        var headers = new Dictionary<string, string> { ["Authorization"] = $"Bearer {Session.AuthToken}" };
        var bytes = body is null ? null : Encoding.UTF8.GetBytes(ServerJson.Write(body));
        return JsonNode.Parse(world.Wait(() => Line.SendAsync(words[0], new Uri(World.Address, words[1]), headers, bytes)))!;
    }
}
