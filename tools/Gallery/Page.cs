using System.Reflection;
using System.Text.RegularExpressions;

namespace Brelta.Gallery;

/// <summary>
/// Marks a method that makes a screen with lifelike data: <c>[Page] static Node Settings() => new SettingPopup();</c>
/// Its name becomes the name of the pictures, "settings". Put it into the class of its feature area, or begin one.
/// A screen that needs the server is reached in a whole game:
/// <c>[Page] static void Shop(Device game) => game.AtHome(me => me.Player.coin = 5000).Open&lt;ShopPanel&gt;();</c>
/// </summary>
/// <param name="seconds">How long the screen plays before it is drawn, so that it has arrived.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class PageAttribute(double seconds = 1) : Attribute
{
    public double Seconds { get; } = seconds;

    /// <summary>Words of each warning that belongs to what the page shows.</summary>
    public string[] Warns { get; init; } = [];
}

sealed partial record Page(string Name, string Class, double Seconds, string[] Warns, MethodInfo Make)
{
    const double FirstMoment = 0.05;

    public static IReadOnlyList<Page> All { get; } =
    [
        .. from type in typeof(Page).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let mark = method.GetCustomAttribute<PageAttribute>()
           where mark is not null
           let name = CapitalInside().Replace(method.Name, "-$0").ToLowerInvariant()
           orderby name
           select new Page(name, type.Name, mark.Seconds, mark.Warns, method),
    ];

    /// <summary>Draws it for one region and hands back what went wrong.</summary>
    /// <param name="window">In pixels. The canvas is the one a real window gets, odd fractions included: round ones have hidden faults.</param>
    public IReadOnlyList<LogLine> Draw(string region, string file, (int Width, int Height) window)
    {
        using var world = Make.GetParameters().Length > 0 ? new World() : null;
        using var host = world?.NewDevice(region) ?? new HeadlessHost(seed: 1);
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        host.Resize(host.CanvasFor(window.Width, window.Height));
        if (host is Device game)
        {
            Make.CreateDelegate<Action<Device>>()(game);
        }
        else
        {
            OfflineServices.Start().connectionState = ConnectionState.Offline;
            host.Root.Add(Make.CreateDelegate<Func<Node>>()());
        }

        // A match has begun by then, and spreads out.
        host.Play(FirstMoment);
        if (host.SpreadsFor is not null)
            host.Resize(host.CanvasFor(window.Width, window.Height));
        host.Play(Seconds - FirstMoment);
        host.Screenshot(file, window.Width > window.Height ? window.Height / host.CanvasSize.Y : 1);
        var strays = host.FindStrayMarks().Distinct().Concat(world?.TakeFaults() ?? []).Select(text => new LogLine(LogLevel.Error, text));
        return [.. host.Lines.Where(IsComplaint), .. strays, .. CutLabels(host)];
    }

    bool IsComplaint(LogLine line) => line.Level == LogLevel.Error || (line.Level == LogLevel.Warning && !Warns.Any(line.Text.Contains));

    /// <summary>What players write may be longer than its place. The game's own texts must fit.</summary>
    static IEnumerable<LogLine> CutLabels(HeadlessHost host) =>
        from label in host.Root.FindAll<TextPrefab>()
        where label is { ActiveInTree: true, IsVerbatim: false, IsCut: true }
        select new LogLine(LogLevel.Error, $"\"{label.Text}\" is cut, in {label.Parent}.");

    public bool IsMeantBy(string name) => name == Name || name == Class;

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex CapitalInside();
}
