using System.Net;

namespace Brelta.Server;

/// <summary>The stand-in that all windows on this machine share. Whoever needs it and finds none runs it.</summary>
public sealed class LocalServer(string folder, int port, Action<string> report, Action<TextMessage>? sendText = null) : IDisposable
{
    public const int UsualPort = 7350;

    const int Tries = 100;

    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(100), maxSilence = TimeSpan.FromSeconds(1);

    Task<Uri>? reaching;
    RunningServer? own;

    /// <summary>Beside those of the profiles, none of which can have a dot in its name.</summary>
    public static string UsualFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Brelta", "server.data");

    /// <summary>Where it listens, once it does. The work is done off the caller's thread.</summary>
    /// <exception cref="StorageException">Its data can't be used.</exception>
    /// <exception cref="PortTakenException">Something else listens on its port, which is not the usual one.</exception>
    public Task<Uri> Reach() => reaching is { IsCompleted: false } ? reaching : reaching = Task.Run(FindOrStart);

    /// <summary>Whether it runs in this program, and somebody plays a match on it, in whatever window. One that is too busy to tell may have some.</summary>
    public bool MayHaveMatches => own?.Do(server => server.Get<Matches>().ArePlayed) is { } answer && (!answer.Wait(maxSilence) || answer.Result);

    async Task<Uri> FindOrStart()
    {
        // Whoever holds the folder may be just starting, or just ending.
        for (var attempt = 0; attempt < Tries; attempt++, await Task.Delay(pause))
        {
            own ??= await TryStart(port);
            if ((own?.Address ?? await FindOther()) is { } address)
                return address;
        }

        throw new StorageException($"Another program holds {folder} and doesn't answer.");
    }

    /// <summary>Where another person's game or another program has the usual port, any that is free will do.</summary>
    async Task<RunningServer?> TryStart(int wanted)
    {
        try
        {
            return await RunningServer.TryStart(folder, new IPEndPoint(IPAddress.Loopback, wanted), report, sendText);
        }
        catch (PortTakenException) when (wanted == UsualPort)
        {
            return await TryStart(0);
        }
    }

    async Task<Uri?> FindOther()
    {
        try
        {
            using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(1) };
            return ServerFolder.ReadAnnouncement(folder) is var (address, mark) && await client.GetStringAsync(new Uri(address, WebDoor.MarkPath)) == mark ? address : null;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        if (reaching is not null)
            Task.WaitAny([reaching], TimeSpan.FromSeconds(2));
        own?.Dispose();
    }
}
