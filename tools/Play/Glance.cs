/*
 * Runs the built desktop program on a virtual screen for some seconds, saves a picture and returns
 * the faults found.
 */
namespace Brelta.Play;

/// <summary>One look at the window of the program as players get it.</summary>
static class Glance
{
    public static IReadOnlyList<string> At(string picture, double seconds, string[] options)
    {
        using var screen = new VirtualScreen();
        using var game = new RealProgram(RealProgram.Built("Desktop"), screen, ["--port", "0", .. options]);
        Thread.Sleep(TimeSpan.FromSeconds(seconds));

        screen.Save(picture);
        Console.WriteLine(picture);
        // Counted while the game still runs, since EndAndTellFaults closes it.
        var isBlank = screen.CountColors() < 100;
        return [.. isBlank ? ["The window is blank."] : Array.Empty<string>(), .. game.EndAndTellFaults()];
    }
}
