/*
 * Turns the words of the command line into settings, with defaults for whatever is not named. Read
 * cuts the words into pairs and folds them over the defaults, while With applies one pair to a
 * copy. The first pair that is not understood makes the result null, and it stays null whatever
 * follows. Of two pairs with the same name, the later one wins.
 */
namespace Brelta.Desktop;

/// <summary>What can be said when the program is started.</summary>
sealed record Options(
    string Profile = "main", int Port = Server.LocalServer.UsualPort, string? Scene = null, GameMode? Mode = null, bool ShowsKeys = false, LogLevel Prints = LogLevel.Error)
{
    public const string Usage = """
        --profile NAME  plays as somebody else, with files and a login of their own
        --port NUMBER   where the game's own server listens: the usual 7350, or any free port where that is taken;
                        0 takes any that is free
        --scene NAME    begins with this scene: Home, OfflineHome, Game
        --mode NAME     the kind of match that the scene Game begins with: OfflineBot, OfflineTutorial, ...
                        Online4Player and Online2Vs2 look for a match from the home screen
        --texts keys    shows the key of every text in its place
        --log all       prints the whole log, not only its errors
        """;

    /// <summary>Null when something in it is not understood.</summary>
    public static Options? Read(string[] words) => words.Chunk(2).Aggregate((Options?)new Options(), (options, pair) => options?.With(pair));

    /// <summary>
    /// An odd word at the end arrives as an array of one and matches no pattern, so "--port 0
    /// --log" gives null. The port must fit a ushort: 65535 passes, 70000 does not.
    /// </summary>
    Options? With(string[] pair) => pair switch
    {
        // It becomes the name of a folder, and must not lead anywhere else.
        ["--profile", { Length: > 0 } name] when name.All(sign => char.IsLetterOrDigit(sign) || sign is '-' or '_') => this with { Profile = name },
        ["--port", var number] when ushort.TryParse(number, out var port) => this with { Port = port },
        ["--scene", var name] => this with { Scene = name },
        ["--mode", var name] when Enum.TryParse<GameMode>(name, ignoreCase: true, out var mode) => this with { Mode = mode },
        ["--texts", "keys"] => this with { ShowsKeys = true },
        ["--log", "all"] => this with { Prints = LogLevel.Info },
        _ => null,
    };
}
