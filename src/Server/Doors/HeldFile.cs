namespace Brelta.Server;

/// <summary>A file that is held open as the sign that a folder is in use. The system lets go of it when the process that holds it dies.</summary>
public static class HeldFile
{
    /// <summary>The error codes by which Windows, Linux and macOS say that somebody else holds a file.</summary>
    static readonly int[] busy = [unchecked((int)0x80070020), 11, 35];

    /// <summary>Null while another process holds it.</summary>
    public static FileStream? TryHold(string file)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException error) when (busy.Contains(error.HResult))
        {
            return null;
        }
    }
}
