namespace Brelta.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>Plain lines with the component in brackets: <c>[BoardManager] ...</c>. Never hand it a secret.</summary>
public static class Log
{
    public static void Info(string component, string text) => Write(LogLevel.Info, component, text);
    public static void Warning(string component, string text) => Write(LogLevel.Warning, component, text);
    public static void Error(string component, string text) => Write(LogLevel.Error, component, text);
    public static void Error(string component, Exception error) => Write(LogLevel.Error, component, error.ToString());

    /// <summary>Does work of which nobody knows whether it succeeds: a failure is logged, and the game goes on.</summary>
    public static void Guard(string component, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            Error(component, error);
        }
    }

    static void Write(LogLevel level, string component, string text) =>
        (Host.CurrentOrNull?.Logger ?? ToConsole)(new LogLine(level, $"[{component}] {text}"));

    public static void ToConsole(LogLine line)
    {
        if (line.Level == LogLevel.Error)
            Terminal.Print(Console.Error, $"ERROR {line.Text}");
        else
            Terminal.Print(Console.Out, line.Text);
    }
}
