using System.Net;
using System.Runtime.InteropServices;
using Brelta.Server;

// The stand-in by itself. The game starts one of its own when no other server is set.
var (port, folder, listen) = (LocalServer.UsualPort, (string?)null, IPAddress.Loopback);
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
            Console.Error.WriteLine("""
                --port NUMBER     7350 unless this says otherwise; 0 takes any that is free
                --data FOLDER     where accounts are kept; that of the game unless this says otherwise
                --listen ADDRESS  lets other machines in, such as 0.0.0.0
                """);
            return 2;
    }
}

var stopped = new TaskCompletionSource();
using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
try
{
    folder ??= LocalServer.UsualFolder;
    using var server = await RunningServer.TryStart(folder, new IPEndPoint(listen, port), Console.Error.WriteLine, ShowText)
        ?? throw new StorageException($"Another server is working in {folder}.");
    Console.WriteLine($"Listening on http://{new IPEndPoint(listen, server.Address.Port)}");
    await stopped.Task;
    return 0;
}
catch (Exception error) when (error is StorageException or PortTakenException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

static void ShowText(TextMessage message) => Console.WriteLine($"Text message to {message.Phone}: {message.Code}");

void Stop(PosixSignalContext signal)
{
    signal.Cancel = true;
    stopped.TrySetResult();
}
