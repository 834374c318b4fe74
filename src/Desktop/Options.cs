namespace Brelta.Desktop;

/// <summary>What can be said when the program is started.</summary>
sealed class Options
{
    public const string Usage = """
        --profile NAME  plays as somebody else, with files and a login of their own
        --port NUMBER   where the game's own server listens; 0 takes any that is free
        --scene NAME    begins with this scene: Home, Game
        --mode NAME     the kind of match that the scene Game begins with: OfflineBot, OfflineTutorial, ...
                        Online4Player and Online2Vs2 look for a match from the home screen
        --texts keys    shows the key of every text in its place
        """;

    public string Profile { get; private set; } = "main";

    public int Port { get; private set; } = Server.LocalServer.UsualPort;

    public string? Scene { get; private set; }

    public GameMode? Mode { get; private set; }

    public bool ShowsKeys { get; private set; }

    /// <summary>None when something in it is not understood.</summary>
    public static Options? Read(ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (; words.Length >= 2; words = words[2..])
        {
            var value = words[1];
            switch (words[0])
            {
                // It becomes the name of a folder, and must not lead anywhere else.
                case "--profile" when value.Length > 0 && value.All(sign => char.IsLetterOrDigit(sign) || sign is '-' or '_'):
                    options.Profile = value;
                    break;
                case "--port" when ushort.TryParse(value, out var port):
                    options.Port = port;
                    break;
                case "--scene":
                    options.Scene = value;
                    break;
                case "--mode" when Enum.TryParse<GameMode>(value, ignoreCase: true, out var mode):
                    options.Mode = mode;
                    break;
                case "--texts" when value == "keys":
                    options.ShowsKeys = true;
                    break;
                default:
                    return null;
            }
        }

        return words.IsEmpty ? options : null;
    }
}
