namespace Brelta.Testbed;

public sealed partial class World
{
    readonly Database db = new();
    readonly Random serverRandom;
    readonly Dictionary<string, Func<Request, object?>> scripts = new(StringComparer.OrdinalIgnoreCase);
    GameServer? running;
    bool isStopped;

    public ServerSettings Settings { get; }

    /// <summary>What broke down in the server, and what nobody answered. A test that means to cause one clears it.</summary>
    public List<string> Reports { get; } = [];

    /// <summary>What the server would have sent to phones, oldest first.</summary>
    public List<TextMessage> TextMessages { get; } = [];

    /// <summary>It starts when it is first needed, so that <see cref="Settings"/> can be changed before.</summary>
    public GameServer Server => ServerOrNull ?? throw new InvalidOperationException("The server is stopped.");

    internal GameServer? ServerOrNull => isStopped ? null : running ??= new GameServer(Settings, db, () => Now, () => TimeSpan.FromSeconds(Seconds), serverRandom) { Handlers = { Scripted = scripts } };

    /// <summary>As if its process were killed: every line breaks, and only what was committed stays.</summary>
    public void StopServer()
    {
        running = null;
        isStopped = true;
        foreach (var line in lines)
            line.Break();
    }

    public void StartServer()
    {
        isStopped = false;
        running = Server;
    }

    /// <summary>Reads or does something in the server, as one transaction.</summary>
    public T Do<T>(Func<GameServer, T> work) => Server.Do(() => work(Server));

    public void Do(Action<GameServer> work) => Server.Do(() => work(Server));

    /// <summary>A copy of what the server holds now.</summary>
    public Account AccountOf(string userId) => Do(server => server.Accounts[userId]);

    /// <summary>Changes an account as an operator would. What is written into its purse gets booked.</summary>
    public void Change(string userId, Action<Account> change) => Do(server =>
    {
        change(server.Accounts[userId]);
        server.Get<Ledger>().Settle(server.Accounts[userId], "prepared");
    });

    /// <summary>Somebody who never logs in: for friend lists, clans and leaderboards.</summary>
    public string NewAccount(Action<Account>? prepare = null, string region = "fa") => PrepareAccount(null, region, prepare);

    internal string PrepareAccount(string? deviceId, string region, Action<Account>? prepare) => Do(server =>
    {
        var account = (deviceId is null ? null : server.Accounts.WithDevice(deviceId)) ?? server.Accounts.Create();
        account.Credentials.DeviceId = deviceId;
        server.Accounts.SettleRegion(account, region);
        Change(account.Id, prepare ?? (_ => { }));
        return account.Id;
    });

    public List<string> Audit() => Do(server => server.Get<Ledger>().Audit());

    /// <summary>Answers in the server's place until <see cref="Unscript"/>.</summary>
    /// <param name="name">A call's id, a message's kind, or a route such as "GET /v2/account".</param>
    /// <param name="answer">As a handler: a text is sent as it is, and it may throw <see cref="ApiError"/>.</param>
    public void Script(string name, Func<Request, object?> answer) => scripts[name] = answer;

    public void Unscript(string name) => scripts.Remove(name);

    /// <summary>Sends <c>{"kind": body}</c> to every socket of a user.</summary>
    public void Push(string userId, string kind, object body) => Do(server => server.Sockets.Send(userId, kind, body));
}
