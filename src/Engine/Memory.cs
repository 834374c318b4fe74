using System.Runtime.InteropServices;

namespace Brelta.Engine;

static partial class Memory
{
    /// <summary>
    /// Hands what is no longer used back to the system. Pixels and shapes lie outside the collector's heap, so it feels no
    /// need to; and on Linux what they leave behind stays with the process until it is asked for.
    /// </summary>
    public static void GiveBack()
    {
        GC.Collect();
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which does that by itself.
        }
    }

    [LibraryImport("libc")]
    private static partial int malloc_trim(nuint keep);
}
