using System.Globalization;

namespace Brelta.Play;

/// <summary>Lets bots play for a long time, and tells every minute how much memory the game holds. It should stay level.</summary>
static class Soak
{
    /// <summary>With this word the program starts itself as the game that is watched.</summary>
    public const string Game = "bots";

    public static IReadOnlyList<string> Run(int minutes)
    {
        using var screen = new VirtualScreen(540, 960);
        using var game = new RealProgram(Environment.ProcessPath!, screen, Game) { Said = Console.WriteLine };
        for (var minute = 1; minute <= minutes && !game.HasEnded; minute++)
        {
            Thread.Sleep(TimeSpan.FromMinutes(1));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{minute} min {game.MemoryInMegabytes:0} MB"));
        }

        return game.EndAndTellFaults();
    }
}
