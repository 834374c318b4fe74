namespace Brelta.Testbed;

/// <summary>
/// A server and any number of games, taking turns on one thread and one hand-moved clock. The seed decides everything, so a
/// failure can be played again. Only the wire is not the real one.
/// </summary>
public sealed partial class World : IDisposable
{
    /// <summary>Nothing listens there; it only has to be an address of this machine.</summary>
    public static readonly Uri Address = new("http://127.0.0.1:7350");

    readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;
    readonly List<Device> devices = [];
    DirectoryInfo? folder;
    int players;

    /// <param name="start">Left alone, a Saturday noon in Tehran.</param>
    public World(int seed = 1, DateTimeOffset? start = null)
    {
        Seed = seed;
        Random = new Random(seed);
        serverRandom = new Random(Random.Next());
        this.start = start ?? new DateTimeOffset(2026, 12, 26, 12, 0, 0, Tehran.Offset);
        Settings = new ServerSettings { SigningKey = new byte[32], Report = Reports.Add, SendText = TextMessages.Add, PasswordRounds = 2, VoicePort = Rules.VoicePacket.UsualPort };
    }

    public int Seed { get; }

    /// <summary>For delays, and for whatever a test leaves to chance.</summary>
    public Random Random { get; }

    /// <summary>The games that are switched on.</summary>
    public IReadOnlyList<Device> Devices => devices;

    /// <summary>A real game of a known player, logged in and on its home screen.</summary>
    public Device AtHome(Action<Account>? prepare = null, string region = "fa") => NewDevice(region).AtHome(prepare);

    /// <summary>A device with an empty folder, on which the game has not been started.</summary>
    public Device NewDevice(string region = "fa")
    {
        var name = NextName();
        folder ??= Directory.CreateTempSubdirectory("world-");
        return SwitchOn(name, folder.CreateSubdirectory(name).FullName, region);
    }

    /// <summary>A player without a game, logged in and with an open socket.</summary>
    public BareClient NewClient(Action<Account>? prepare = null, string region = "fa")
    {
        var client = new BareClient(this, NextName());
        PrepareAccount(client.DeviceId, region, prepare);
        return client.LogIn().Connect();
    }

    string NextName() => $"player-{++players:000}";

    internal Device SwitchOn(string name, string dataFolder, string region)
    {
        var device = new Device(this, name, dataFolder, region);
        devices.Add(device);
        return device;
    }

    internal bool SwitchOff(Device device)
    {
        lines.Remove(device.Line);
        return devices.Remove(device);
    }

    /// <summary>What the server has reported since this was last asked, and every coin, gem and ticket that isn't accounted for.</summary>
    public List<string> TakeFaults()
    {
        List<string> faults = [.. Reports, .. running is null ? [] : Audit()];
        Reports.Clear();
        return faults;
    }

    /// <summary>Fails when there are faults that nobody has taken.</summary>
    public void Dispose()
    {
        var faults = TakeFaults();
        foreach (var device in devices.ToArray())
            device.Dispose();
        running = null;
        db.Dispose();
        folder?.Delete(recursive: true);
        folder = null;
        SynchronizationContext.SetSynchronizationContext(contextBefore);
        if (faults.Count > 0)
            throw new InvalidOperationException($"With seed {Seed}:\n{string.Join('\n', faults.Distinct())}");
    }
}
