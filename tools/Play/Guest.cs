using System.Text.RegularExpressions;

namespace Brelta.Play;

/// <summary>Somebody at a real window who looks for an online match, and plays it with the mouse. What happened is read from the log.</summary>
sealed partial class Guest : IDisposable
{
    readonly VirtualScreen screen = new(600, 1080);
    readonly RealProgram game;

    public Guest(string name, DirectoryInfo folder)
    {
        Name = name;
        game = new RealProgram(RealProgram.Built("Desktop"), screen, folder, ["--profile", name, "--port", "0", "--mode", "Online4Player", "--log", "all"]) { Said = Hear };
    }

    public string Name { get; }

    /// <summary>Null before its first turn.</summary>
    public string? MatchId { get; private set; }

    /// <summary>Of all seats.</summary>
    public int TurnsSeen { get; private set; }

    /// <summary>By a press of its own, which neither a bot nor a clock makes for it.</summary>
    public bool HasBought { get; private set; }

    public bool IsInTrouble => game.HasEnded || game.Errors.Count > 0;

    void Hear(string line)
    {
        if (StartOfTurn().Match(line) is { Success: true } turn)
        {
            MatchId = turn.Groups[1].Value;
            TurnsSeen++;
        }
        HasBought |= line.Contains("predict buy pending", StringComparison.Ordinal);
    }

    /// <summary>Agrees to whatever a card asks. Without a card it presses the die, in the middle of the table.</summary>
    public void Press()
    {
        if (MatchId is null)
            return;
        var y = Enumerable.Range(0, screen.Height).Reverse().Where(CrossesGreenButton).Skip(10).FirstOrDefault(screen.Height / 2);
        screen.Do("mousemove", $"{screen.Width / 2}", $"{y}", "click", "1");
    }

    /// <summary>Finds only buttons as wide as their card. An auction has a narrower one, by which the two would outbid each other for ever.</summary>
    bool CrossesGreenButton(int y) => IsGreen(screen.Pixel(screen.Width * 3 / 10, y)) && IsGreen(screen.Pixel(screen.Width * 7 / 10, y));

    static bool IsGreen(uint pixel) => ((byte)(pixel >> 16), (byte)(pixel >> 8), (byte)pixel) is ( < 0x50, > 0xA0, > 0x58 and < 0x90);

    public IEnumerable<string> Leave(string picture)
    {
        screen.Save(picture);
        return game.EndAndTellFaults().Select(fault => $"{Name}: {fault}");
    }

    public void Dispose()
    {
        game.Dispose();
        screen.Dispose();
    }

    [GeneratedRegex(@"RECV StartTurn.* match=(\w+)")]
    private static partial Regex StartOfTurn();
}
