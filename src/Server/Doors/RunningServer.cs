using System.Net;

namespace Brelta.Server;

/// <summary>A stand-in on a folder and a port of this machine.</summary>
public sealed class RunningServer : IDisposable
{
    readonly ServerFolder folder;
    ServerThread? loop;
    WebDoor? door;

    RunningServer(ServerFolder folder) => this.folder = folder;

    public Uri Address { get; private set; } = null!;

    /// <summary>None while another server works in that folder.</summary>
    /// <param name="place">Port 0 takes any that is free.</param>
    /// <param name="report">Is called on the server's thread.</param>
    /// <param name="sendText">So is this.</param>
    /// <exception cref="StorageException">The folder or its data can't be used.</exception>
    /// <exception cref="PortTakenException">Something else listens there.</exception>
    public static async Task<RunningServer?> TryStart(string path, IPEndPoint place, Action<string> report, Action<TextMessage>? sendText = null)
    {
        RunningServer? server = null;
        try
        {
            if (ServerFolder.TryHold(path) is { } folder)
                await (server = new RunningServer(folder)).Start(place, report, sendText);
            return server;
        }
        catch (Exception error)
        {
            server?.Dispose();
            if (error is IOException or UnauthorizedAccessException)
                throw new StorageException($"{path} can't be used: {error.Message}", error);
            throw;
        }
    }

    async Task Start(IPEndPoint place, Action<string> report, Action<TextMessage>? sendText)
    {
        var settings = new ServerSettings
        {
            SigningKey = folder.SigningKey(),
            Report = report,
            SendText = sendText,
            Content = new ServerContent(folder.ContentFolder),
            HasMadeUpPlayers = true,
        };
        // Storage and door get ready side by side.
        loop = new ServerThread(settings, folder.DatabaseFile);
        door = new WebDoor(loop, place);
        Address = await door.Open();
        await loop.Started;
        folder.Announce(Address, door.Mark);
    }

    /// <summary>Does something in the server as one transaction, as an operator would. May be called from any thread.</summary>
    public Task<T> Do<T>(Func<GameServer, T> work) => loop!.Ask(server => server.Do(() => work(server)));

    public void Dispose()
    {
        door?.Dispose();
        loop?.Dispose();
        (door, loop) = (null, null);
        folder.Dispose();
    }
}
