namespace Brelta.Engine;

/// <summary>Replaces files one after another, each in one step, without a frame having to wait for the disk.</summary>
public sealed class FileQueue : IDisposable
{
    Task last = Task.CompletedTask;

    /// <summary>A game without a window writes at once: it has no frames to lose, and nothing of it has to outlive a power cut.</summary>
    public bool InBackground { get; init; }

    /// <summary>Ends when the file is in its place, or with the reason why it is not.</summary>
    public async Task Write(string file, byte[] content)
    {
        if (InBackground)
            await (last = last.ContinueWith(_ => Replace(file, content), TaskScheduler.Default));
        else
            Replace(file, content);
    }

    void Replace(string file, byte[] content) => SafeFile.Write(file, stream =>
    {
        stream.Write(content);
        // Else the file could take its place before its content is on the disk.
        stream.Flush(flushToDisk: InBackground);
    });

    /// <summary>Waits for what is under way: before such a file is read or deleted, and before the program ends.</summary>
    public void Finish() => Task.WaitAny(last);

    public void Dispose() => Finish();
}
