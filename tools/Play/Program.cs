using Brelta.Play;

// Starts the real program on a screen that nobody sees, lets it run and looks at its window:
// dotnet run --project tools/Play -- PICTURE.png SECONDS [what the program is to be started with]
if (args.Length < 2 || !double.TryParse(args[1], out var seconds))
{
    Console.Error.WriteLine("dotnet run --project tools/Play -- PICTURE.png SECONDS [what the program is to be started with]");
    return 2;
}

// All projects are built into neighbouring folders.
var built = new DirectoryInfo(AppContext.BaseDirectory);
var program = Path.Combine(built.Parent!.Parent!.FullName, "Desktop", built.Name, "Brelta.Desktop");
using var screen = new VirtualScreen();
using var game = new RealProgram(program, screen, args[2..]);
Thread.Sleep(TimeSpan.FromSeconds(seconds));

List<string> faults = [];
if (game.HasEnded)
    faults.Add("The program ended by itself.");
screen.Save(args[0]);
if (screen.CountColors() < 100)
    faults.Add("The window is blank.");
if (game.End() is not 0 and var code)
    faults.Add($"The program did not end properly: {code?.ToString() ?? "it had to be forced"}.");
faults.AddRange(game.Errors);
foreach (var fault in faults)
    Console.Error.WriteLine(fault);
Console.WriteLine(args[0]);
return faults.Count == 0 ? 0 : 1;
