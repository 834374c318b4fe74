using System.Runtime.InteropServices;

namespace Brelta.Engine;

/// <summary>The terminal from which the game was started.</summary>
public static partial class Terminal
{
    const uint OfParent = uint.MaxValue;

    /// <summary>
    /// To be called before anything is printed. Windows gives no terminal to a program that has a window, or an empty one
    /// would open beside every game, so the game asks for the one of whoever started it.
    /// </summary>
    public static void Join()
    {
        // Words that go into a file or to another program have their way already.
        if (OperatingSystem.IsWindows() && Console.OpenStandardOutput() == Stream.Null && Console.OpenStandardError() == Stream.Null)
            AttachConsole(OfParent);
    }

    /// <summary>The terminal may be closed by now, or the disk full on which its words end up. The game goes on without them.</summary>
    public static void Print(TextWriter outlet, string text)
    {
        try
        {
            outlet.WriteLine(text);
        }
        catch (IOException)
        {
            // There is nobody left to tell.
        }
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(uint process);
}
