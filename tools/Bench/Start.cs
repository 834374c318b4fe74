using System.Diagnostics;
using Brelta.Play;

namespace Brelta.Bench;

/// <summary>Measures the program as players get it, started on a virtual screen.</summary>
static class Start
{
    static readonly Lazy<string> program = new(Publish);

    /// <summary>From the start of the process until the first screen stands in the window.</summary>
    [Figure("first-screen-ms", runs: 9)]
    static double FirstScreen()
    {
        var path = program.Value;
        using var screen = new VirtualScreen();
        // The window appears with its first whole picture, whose lower edge is the last to arrive.
        var x = screen.Width / 2;
        var y = screen.Height * 9 / 10;
        var clock = Stopwatch.StartNew();
        using var game = new RealProgram(path, screen, "--port", "0");
        while (screen.Pixel(x, y) == 0)
        {
            if (game.HasEnded || clock.Elapsed.TotalSeconds > 20)
                throw new InvalidOperationException($"No window appeared. {string.Join(' ', game.Errors)}");
            Thread.Sleep(1);
        }

        return clock.Elapsed.TotalMilliseconds;
    }

    /// <summary>From the start of the process until the home screen of a known account is filled and drawn.</summary>
    [Figure("home-ms", runs: 5)]
    static double Home() => AsKnownPlayer(folder =>
    {
        // The first visit makes the account.
        UntilHome(program.Value, folder);
        return UntilHome(program.Value, folder);
    });

    /// <summary>The online home screen with all its endless motions, the wobble of the sale among them.</summary>
    [Figure("home-cpu-percent", runs: 3)]
    static double AtHome() => AsKnownPlayer(folder => ProcessorShare(folder, from: 8, seconds: 5, [], CloseGreetings));

    /// <summary>The news and the calendar come one after the other, and darken the home screen behind them.</summary>
    static void CloseGreetings(VirtualScreen screen)
    {
        while ((byte)(screen.Pixel(screen.Width / 2, screen.Height / 15) >> 8) < 100)
        {
            screen.Do("key", "Escape");
            Thread.Sleep(2000);
        }
    }

    /// <summary>In the folder of somebody who has played before.</summary>
    static double AsKnownPlayer(Func<DirectoryInfo, double> measure)
    {
        var keys = new StaticData();
        var folder = Directory.CreateTempSubdirectory("player-");
        try
        {
            var profile = folder.CreateSubdirectory("Brelta/main").FullName;
            File.WriteAllText(Path.Combine(profile, "preferences.json"), $$"""{"{{keys.UserFirstEncounterKey}}":1,"{{keys.HasEnteredGameAtLeastOnceKey}}":1}""");
            return measure(folder);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static double UntilHome(string path, DirectoryInfo folder)
    {
        using var screen = new VirtualScreen();
        var arrived = new TaskCompletionSource<double>();
        var clock = Stopwatch.StartNew();
        using var game = new RealProgram(path, screen, folder, ["--port", "0", "--log", "all"])
        {
            Said = line =>
            {
                if (line.EndsWith(HomePanel.FilledLogLine, StringComparison.Ordinal))
                    arrived.TrySetResult(clock.Elapsed.TotalMilliseconds);
            },
        };
        return arrived.Task.Wait(TimeSpan.FromSeconds(30))
            ? arrived.Task.Result
            : throw new InvalidOperationException($"The game did not come home. {string.Join(' ', game.Errors)}");
    }

    /// <summary>The offline home screen after its opening motion. The server has started beside it, and waits.</summary>
    [Figure("rest-cpu-percent", runs: 3)]
    static double Resting() => ProcessorShare(from: 4, seconds: 5, "--scene", ClientApp.OfflineHome);

    /// <summary>The share of one core that the program uses for some seconds, once it has settled.</summary>
    internal static double ProcessorShare(double from, double seconds, params string[] options) => ProcessorShare(null, from, seconds, options);

    static double ProcessorShare(DirectoryInfo? folder, double from, double seconds, string[] options, Action<VirtualScreen>? prepare = null)
    {
        using var screen = new VirtualScreen();
        using var game = new RealProgram(program.Value, screen, folder, ["--port", "0", .. options]);
        Thread.Sleep(TimeSpan.FromSeconds(from));
        prepare?.Invoke(screen);
        var clock = Stopwatch.StartNew();
        var before = game.ProcessorTime;
        Thread.Sleep(TimeSpan.FromSeconds(seconds));
        return (game.ProcessorTime - before) / clock.Elapsed * 100;
    }

    static string Publish()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Brelta.slnx")))
            root = root.Parent ?? throw new DirectoryNotFoundException("The bench has to lie in the folder of the repo.");
        var output = Path.Combine(root.FullName, "artifacts", "published");
        string[] order = ["publish", "src/Desktop", "-c", "Release", "--use-current-runtime", "--no-self-contained", "-p:PublishReadyToRun=true", "-o", output, "-v", "quiet"];
        using var publish = Process.Start(new ProcessStartInfo("dotnet", order) { WorkingDirectory = root.FullName, RedirectStandardOutput = true })!;
        var said = publish.StandardOutput.ReadToEnd();
        publish.WaitForExit();
        return publish.ExitCode == 0 ? Path.Combine(output, "Brelta.Desktop") : throw new InvalidOperationException($"The program could not be published: {said}");
    }
}
