namespace Brelta.Server;

/// <summary>
/// Stands in for the operator's game server and speaks its protocol. It knows no thread, no network and no system clock: a
/// door hands it one request, frame or due timer after another. What it can do lies in its <see cref="Feature"/>s.
/// </summary>
public sealed partial class GameServer
{
    readonly Dictionary<Type, Feature> features = [];
    readonly Func<DateTimeOffset> clock;
    readonly SteadyClock steadyClock;

    /// <param name="running">How long the machine has been awake since some moment; unlike the clock, nobody can set it.</param>
    /// <exception cref="StorageException">The stored data is damaged, or newer than this program.</exception>
    public GameServer(ServerSettings settings, Database db, Func<DateTimeOffset> clock, Func<TimeSpan> running, Random random)
    {
        Settings = settings;
        Db = db;
        this.clock = clock;
        steadyClock = new SteadyClock(clock, running);
        Random = random;
        Tokens = new Tokens(settings);
        foreach (var type in Handlers.BuiltFeatures.Concat(settings.MoreFeatures))
        {
            var feature = features[type] = (Feature)Activator.CreateInstance(type, nonPublic: true)!;
            feature.Server = this;
            Handlers.Add(feature);
        }

        db.Upgrade([.. features.Values.Select(feature => feature.Tables).OfType<Schema>()]);
        Announce(new ServerStarted());
    }

    public ServerSettings Settings { get; }

    public Database Db { get; }

    public Handlers Handlers { get; } = new();

    /// <summary>The date: for events and seasons, and for whatever is stored or sent.</summary>
    public DateTimeOffset Now => clock();

    /// <summary>For turns and waits, which a clock that is set back must not hold up. It may differ from the date.</summary>
    public DateTimeOffset SteadyNow => steadyClock.Now;

    public Random Random { get; }

    public ServerContent Content => Settings.Content;

    public Accounts Accounts => Get<Accounts>();

    public Sockets Sockets => Get<Sockets>();

    public Notices Notices => Get<Notices>();

    internal Tokens Tokens { get; }

    public T Get<T>() where T : Feature => (T)features[typeof(T)];

    /// <summary>A UUID, as all ids of the protocol are.</summary>
    public string NewId()
    {
        Span<byte> bytes = stackalloc byte[16];
        Random.NextBytes(bytes);
        bytes[6] = (byte)(bytes[6] & 0x0F | 0x40);
        bytes[8] = (byte)(bytes[8] & 0x3F | 0x80);
        return new Guid(bytes, bigEndian: true).ToString();
    }

    /// <summary>Tells every listener at once, as a part of the present transaction.</summary>
    public T Raise<T>(T happening) where T : notnull
    {
        foreach (var listen in Handlers.ListenersOf(happening.GetType()))
            listen(happening);
        return happening;
    }

    /// <summary>
    /// For what has happened whatever the listeners make of it: one that fails loses its own work and nobody else's. An
    /// <see cref="Account"/> stays good across this call; a record that was taken from it has to be asked for again.
    /// </summary>
    public void Announce(object happening)
    {
        foreach (var listen in Handlers.ListenersOf(happening.GetType()))
            Guard(happening.GetType().Name, () => listen(happening));
    }
}
