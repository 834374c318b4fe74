using System.Net;
using System.Net.Sockets;

namespace Brelta.Server;

/// <summary>A stand-in on a folder and a port of this machine.</summary>
public sealed class RunningServer : IDisposable
{
    readonly ServerFolder folder;
    ServerThread? loop;
    WebDoor? door;
    VoiceDoor? voiceDoor;

    RunningServer(ServerFolder folder) => this.folder = folder;

    public Uri Address { get; private set; } = null!;

    /// <summary>Null while another server works in that folder.</summary>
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
            Content = new ServerContent(folder.ContentFolder, report),
            HasMadeUpPlayers = true,
        };
        voiceDoor = OpenVoicePort(place, report);
        settings.VoicePort = voiceDoor?.Port ?? 0;
        // Storage and door get ready side by side.
        loop = new ServerThread(settings, folder.DatabaseFile);
        door = new WebDoor(loop, place);
        Address = await door.Open();
        await loop.Started;
        voiceDoor?.Open(loop, report);
        folder.Announce(Address, door.Mark);
    }

    /// <summary>Null where UDP can't be had; matches are then played without voice.</summary>
    static VoiceDoor? OpenVoicePort(IPEndPoint place, Action<string> report)
    {
        try
        {
            return new VoiceDoor(new IPEndPoint(place.Address, place.Port == 0 ? 0 : VoicePacket.UsualPort));
        }
        catch (SocketException error)
        {
            report($"There are no voice rooms: {error.Message}");
            return null;
        }
    }

    /// <summary>Does something in the server as one transaction, as an operator would. May be called from any thread.</summary>
    public Task<T> Do<T>(Func<GameServer, T> work) => loop!.Ask(server => server.Do(() => work(server)));

    public void Dispose()
    {
        voiceDoor?.Dispose();
        door?.Dispose();
        loop?.Dispose();
        voiceDoor = null;
        door = null;
        loop = null;
        folder.Dispose();
    }
}
