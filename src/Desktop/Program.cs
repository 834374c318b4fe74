using Brelta.Desktop;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

var data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
using var host = new WindowHost(Path.Combine(data, "Brelta", options.Profile))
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
host.Run();
return 0;
