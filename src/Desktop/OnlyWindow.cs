using System.Diagnostics;
using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Brelta.Server;

namespace Brelta.Desktop;

/// <summary>
/// Keeps a profile to one window. Two would write over each other's files, and on a new machine each would make an account.
/// A second start brings the first window forward.
/// </summary>
sealed class OnlyWindow(string folder) : IDisposable
{
    const int MaxWaitMs = 10_000, MaxAnswerMs = 2000, PauseMs = 100;

    FileStream? held;

    string Pipe => $"brelta-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(folder)))[..16]}";

    /// <summary>
    /// Takes the profile for this window. False when another has it; one that is just closing is waited for, and the player
    /// is told of one that doesn't come forward.
    /// </summary>
    public bool Take()
    {
        try
        {
            Directory.CreateDirectory(folder);
            for (var waiting = Stopwatch.StartNew(); waiting.ElapsedMilliseconds < MaxWaitMs; Thread.Sleep(PauseMs))
            {
                held = HeldFile.TryHold(Path.Combine(folder, "lock"));
                if (held is not null)
                    return true;
                if (CallOther())
                    return false;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be written over.
            return true;
        }

        ClientApp.TellOfSilentWindow(folder);
        return false;
    }

    /// <summary>True once the other window has come forward.</summary>
    bool CallOther()
    {
        try
        {
            using var line = new NamedPipeClientStream(".", Pipe, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            line.Connect(PauseMs);
            var answer = line.ReadAsync(new byte[1]).AsTask();
            return answer.Wait(MaxAnswerMs) && answer.Result == 1;
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException or AggregateException)
        {
            return false;
        }
    }

    /// <summary>Answers later starts, as long as the program runs.</summary>
    public void ComeForwardWhenCalled(WindowHost host) => Task.Run(async () =>
    {
        while (true)
        {
            await using var line = new NamedPipeServerStream(Pipe, PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            try
            {
                await line.WaitForConnectionAsync();
                if (await Raise(host))
                    await line.WriteAsync(new byte[] { 1 });
            }
            catch (IOException)
            {
                // The caller didn't wait for the answer.
            }
        }
    });

    /// <summary>False for a window that is closing: its caller opens a new one afterwards.</summary>
    static Task<bool> Raise(WindowHost host)
    {
        var raised = new TaskCompletionSource<bool>();
        host.Post(() =>
        {
            if (!host.IsQuitting)
                host.ComeForward();
            raised.SetResult(!host.IsQuitting);
        });
        return raised.Task;
    }

    public void Dispose() => held?.Dispose();
}
