/*
 * Runs the server as a console program until it is interrupted or terminated. Options are read
 * first, then the signal handlers are set, then the server starts and the program waits on a task
 * that the handlers complete. It exits with 0 after a signal, 1 when a storage, port or file error
 * stops it, and 2 for bad options.
 */
using System.Net;
using System.Runtime.InteropServices;
using Brelta.Server;

// The stand-in by itself. The game starts one of its own when no other server is set.
var (port, folder, listen) = (LocalServer.UsualPort, (string?)null, IPAddress.Loopback);
// Takes the arguments in pairs. An option without its value matches no case and ends in the help
// text, so the slice always has two words to drop; of an option given twice, the later wins.
for (var words = args; words.Length > 0; words = words[2..])
{
    switch (words)
    {
        case ["--port", var number, ..] when ushort.TryParse(number, out var chosen):
            port = chosen;
            break;
        case ["--data", var path, ..]:
            folder = path;
            break;
        case ["--listen", var text, ..] when IPAddress.TryParse(text, out var address):
            listen = address;
            break;
        default:
            TryPrint(Console.Error, """
                --port NUMBER     the port that games connect to: 7350 if you don't choose one, any free one if you say 0
                --data FOLDER     the folder for accounts and everything else that is kept: the game's own if you don't choose one
                --listen ADDRESS  where the server can be reached: only from this machine if you don't choose one, from others with 0.0.0.0
                """);
            return 2;
    }
}

var stopped = new TaskCompletionSource();
// Registered before the server starts, so a signal during the start is remembered and ends the
// wait below at once.
using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    folder ??= LocalServer.UsualFolder;
    // A null result means that the folder is in use; the exception thrown for it is caught below
    // and becomes exit code 1.
    using var server = await RunningServer.TryStart(folder, new IPEndPoint(listen, port), fault => TryPrint(Console.Error, fault), ShowText)
        ?? throw new StorageException($"Another server is working in {folder}.");
    // Shows the port from the running server, since the one asked for may be 0.
    TryPrint(Console.Out, $"Listening on http://{new IPEndPoint(listen, server.Address.Port)}");
    await stopped.Task;
    return 0;
}
catch (Exception error) when (error is StorageException or PortTakenException or IOException or UnauthorizedAccessException)
{
    TryPrint(Console.Error, error.Message);
    return 1;
}

// A failed print becomes a refusal, which leaves OneTimeCodes.Send before it stores the code.
static void ShowText(TextMessage message)
{
    if (!TryPrint(Console.Out, $"Text message to {message.Phone}: {message.Code}"))
        throw new Refusal("OTP_DELIVERY_FAILED");
}

// The terminal may be closed by now, or the disk full on which its words end up. The server goes on without them.
static bool TryPrint(TextWriter outlet, string text)
{
    try
    {
        outlet.WriteLine(text);
        return true;
    }
    catch (IOException)
    {
        return false;
    }
}

void Stop(PosixSignalContext signal)
{
    // Keeps the signal from killing the process, so that the wait ends and the server is disposed.
    // A second signal changes nothing.
    signal.Cancel = true;
    stopped.TrySetResult();
}
