namespace Brelta.Client;

/// <summary>The log lines of the search for a match.</summary>
public static class MatchmakingDebugLog
{
    const string Tag = "Matchmaking";

    public static void Log(string message) => Engine.Log.Info(Tag, message);

    public static void Warn(string message) => Engine.Log.Warning(Tag, message);

    public static string ShortId(string? id) => string.IsNullOrEmpty(id) ? "-" : MatchOpcodeDebugLog.Truncate(id, 10);
}
