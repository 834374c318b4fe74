using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>
/// One player's game in a <see cref="World"/>. Playing or pressing on it plays the whole world, and leaves this game as the
/// one that <c>X.Instance</c> and the services mean.
/// </summary>
public sealed class Device : HeadlessHost
{
    readonly string region;

    internal Device(World world, string name, string folder, string region) : base(world.Random.Next())
    {
        World = world;
        Name = name;
        DataFolder = folder;
        this.region = region;
        Clock.StartedAt = world.Now;
        // That crashes are reported to nobody is as it should be here.
        Logger = line => Lines.Add(line.Text.StartsWith("[GlitchTip] Missing DSN", StringComparison.Ordinal) ? line with { Level = LogLevel.Info } : line);
        Line = world.NewLine(name, Post);
        Line.DiedUnheard = () =>
        {
            if (ServiceLocator.TryGet<ServerHandler>(out var server))
                server.GetPlayerInventory().IgnoreFailure();
        };
        Own(new ServerLine { Address = World.Address, Key = world.Settings.ServerKey, MakeHttp = () => Line, MakeSocket = Line.NewSocket, MakeVoiceLink = Line.NewVoiceLink });
        Own(new WebPictures(new MemoryWeb(world)) { InBackground = false });
        Own(new Preferences(Path.Combine(folder, "preferences.json")));
        if (!Preferences.Current.Has(LocalizationManager.AccountRegionPrefsKey))
        {
            Preferences.Current.Set(LocalizationManager.AccountRegionPrefsKey, region);
            Secrets.Current.Set(DeviceId.Key, OwnDeviceId);
        }
    }

    public World World { get; }

    public string Name { get; }

    public override string DataFolder { get; }

    public MemoryLine Line { get; }

    /// <summary>The id of the account that this device opens.</summary>
    public string UserId => World.Do(server => server.Accounts.WithDevice(OwnDeviceId)?.Id) ?? throw new InvalidOperationException($"{Name} has no account yet.");

    /// <summary>A copy of what the server holds now.</summary>
    public Account Account => World.AccountOf(UserId);

    public IEnumerable<string> Errors => Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    string OwnDeviceId => $"device-of-{Name}";

    /// <summary>Makes the account before the game's first login would, or changes it behind the game's back.</summary>
    public Device Prepare(Action<Account>? prepare = null)
    {
        World.PrepareAccount(OwnDeviceId, region, prepare);
        return this;
    }

    /// <summary>Starts the game as the program does. Nothing has been played yet.</summary>
    public Device Start()
    {
        TakeThread();
        ClientApp.Start(this);
        return this;
    }

    /// <summary>Starts the game as one who is past the first visit and has had the news and today's reward of the calendar, and plays until the home screen stands.</summary>
    public Device AtHome(Action<Account>? prepare = null)
    {
        TakeThread();
        Preferences.Current.Set(new StaticData().UserFirstEncounterKey, 1);
        foreach (var item in World.Settings.Content.Read<NewsItem[]>("news"))
            Preferences.Current.Set($"{new StaticData().newsPref}{item.id}", 1);
        // Else the calendar would greet the player after the first match, in front of whatever is being tried.
        Prepare(me => (me.Own<DailyCalendar.Streak>().day, me.Own<DailyCalendar.Streak>().claimedOn) = (1, Tehran.DayOf(World.Now)));
        return Prepare(prepare).Start().PlayUntilHome();
    }

    /// <summary>Before <see cref="AtHome"/>: as one who has played, and so sees the events and the offers.</summary>
    public Device AfterFirstMatch()
    {
        TakeThread();
        Preferences.Current.Set(new StaticData().HasEnteredGameAtLeastOnceKey, 1);
        return this;
    }

    public Device PlayUntilHome()
    {
        TakeThread();
        try
        {
            PlayUntil(() => Find<HomePanel>() is not null && LoadingPopup.Instance is not { IsVisible: true }, atMost: 40);
        }
        catch (TimeoutException)
        {
            var complaints = Lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Text).Concat(World.Reports);
            throw new TimeoutException($"{Name} did not come home (seed {World.Seed}).\n{string.Join('\n', complaints)}");
        }

        Play(0.5);
        return this;
    }

    /// <summary>One of this game's services.</summary>
    public T Get<T>() where T : class
    {
        TakeThread();
        return ServiceLocator.Get<T>();
    }

    /// <summary>The first node of this kind that is shown.</summary>
    public T? Find<T>() where T : Node
    {
        TakeThread();
        return Root.FindAll<T>().FirstOrDefault(node => node.ActiveInTree);
    }

    /// <summary>Opens a panel or popup, and plays until it has arrived.</summary>
    public T Open<T>() where T : Node
    {
        var screen = typeof(T).IsSubclassOf(typeof(Popup))
            ? Wait(() => ClientCoordinator.Instance!.OpenPopup(typeof(T))) as T
            : Wait(() => ClientCoordinator.Instance!.OpenPanel(typeof(T), keepLastPanel: true)) as T;
        Play(1);
        return screen ?? throw new InvalidOperationException($"{typeof(T).Name} did not open.");
    }

    /// <summary>Starts work in this game, plays until it has ended, and gives its result or throws its failure.</summary>
    public T Wait<T>(Func<Task<T>> work)
    {
        Task<T>? task = null;
        Wait(() => (Task)(task = work()));
        return task!.Result;
    }

    public void Wait(Func<Task> work)
    {
        TakeThread();
        var task = work();
        PlayUntil(() => task.IsCompleted, atMost: 120);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Closes the game as the window's button does.</summary>
    public void Close()
    {
        TakeThread();
        Quit();
        World.Deliver();
        Dispose();
    }

    /// <summary>The process ends without a word: the folder stays as it is at this moment.</summary>
    public void Kill()
    {
        var files = Directory.GetFiles(DataFolder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes);
        Dispose();
        foreach (var file in Directory.GetFiles(DataFolder, "*", SearchOption.AllDirectories))
            File.Delete(file);
        foreach (var (file, bytes) in files)
            File.WriteAllBytes(file, bytes);
    }

    /// <summary>A new game on the same folder; this one is closed first if it still runs.</summary>
    public Device StartAgain()
    {
        if (World.Devices.Contains(this))
            Close();
        return World.SwitchOn(Name, DataFolder, region).Start();
    }

    protected override void NextFrame()
    {
        if (!World.Devices.Contains(this))
            throw new InvalidOperationException($"The game of {Name} has ended.");
        TakeThread();
        World.Frame();
    }

    /// <summary>As in a window, the game's time stands still in a pause.</summary>
    internal void TakeTurn(double seconds, double step) => OwnFrame(seconds, IsPaused ? 0 : step);

    public override void Dispose()
    {
        if (!World.SwitchOff(this))
            return;
        TakeThread();
        Line.Cut();
        base.Dispose();
    }
}
