namespace Brelta.Engine;

/// <summary>Replaces files one after another, each in one step, without a frame having to wait for the disk.</summary>
public sealed class FileQueue : IDisposable
{
    Task last = Task.CompletedTask;

    /// <summary>A game without a window writes at once: it has no frames to lose, and nothing of it has to outlive a power cut.</summary>
    public bool InBackground { get; init; }

    /// <summary>Ends when the file is in its place, or with the reason why it is not.</summary>
    /// <param name="first">Is done right before, on the thread that writes. When it fails, the file stays as it is.</param>
    public Task Write(string file, byte[] content, Action? first = null)
    {
        void Work()
        {
            first?.Invoke();
            Replace(file, content);
        }

        if (InBackground)
            return last = last.ContinueWith(_ => Work(), TaskScheduler.Default);
        var work = new Task(Work);
        work.RunSynchronously(TaskScheduler.Default);
        return work;
    }

    /// <summary>Writes a file at once, on the thread that asks.</summary>
    internal void Replace(string file, byte[] content, bool onlyForOwner = false) => SafeFile.Write(
        file,
        stream =>
        {
            stream.Write(content);
            // Else the file could take its place before its content is on the disk.
            stream.Flush(flushToDisk: InBackground);
        },
        onlyForOwner);

    /// <summary>Waits for what is under way: before such a file is read or deleted, and before the program ends.</summary>
    public void Finish() => Task.WaitAny(last);

    public void Dispose() => Finish();
}
