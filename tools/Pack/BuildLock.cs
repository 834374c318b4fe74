namespace Brelta.Pack;

/// <summary>A file that only one process holds open; the others wait for their turn.</summary>
static class BuildLock
{
    public static IDisposable Wait(string path)
    {
        for (var end = DateTime.UtcNow.AddMinutes(5); ; Thread.Sleep(100))
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
                // Another build is at it.
            }
        }
    }
}
