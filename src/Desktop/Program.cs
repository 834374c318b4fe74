/*
 * Starts the desktop game: reads the options, claims the profile, then builds the host and runs
 * it. The exit code is 2 for options that are not understood, 1 when there is no window to be had,
 * and 0 after a normal run or when the profile is already taken.
 */
using System.Runtime;
using Brelta.Desktop;

Terminal.Join();
if (Options.Read(args) is not { } options)
{
    Terminal.Print(Console.Error, Options.Usage);
    return 2;
}

var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
var folder = Path.Combine(data, "Brelta", options.Profile);
// Disposed after the host, which is declared later and in an inner block, so the profile stays
// held until the host has shut down.
using var only = new OnlyWindow(folder);
if (!only.Take())
    return 0;

// The code that the last start needed is made ready on another core, before it is called.
ProfileOptimization.SetProfileRoot(folder);
ProfileOptimization.StartProfile("start.profile");
StackwellRuntime.WarmUp();
try
{
    using var host = new WindowHost(folder)
    {
        Surroundings = new Background(Background.Match),
        Logger = line =>
        {
            if (line.Level >= options.Prints)
                Log.ToConsole(line);
        },
    };
    LocalizationManager.ShowKeys = options.ShowsKeys;
    new OwnServer(host, options.Port).Offer(ServerLine.Current);
    ClientApp.Start(host, options.Scene, options.Mode);
    host.After(1, () => only.ComeForwardWhenCalled(host), ClockKind.Real);
    host.Run();
    return 0;
}
catch (NoWindowException error)
{
    Terminal.Print(Console.Error, error.Message);
    return 1;
}
