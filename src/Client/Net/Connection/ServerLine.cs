using System.Net;
using System.Net.NetworkInformation;
using Nakama;

namespace Brelta.Client;

/// <summary>
/// Where the game server is and what carries the bytes there. Left alone it is the operator's server of the settings, over
/// the network. Whoever starts a game may put another in its place: <c>host.Own(new ServerLine { … })</c>.
/// </summary>
public sealed class ServerLine
{
    const int MaxFrameBytesRead = 4 * 1024 * 1024;

    /// <summary>The line of the running game.</summary>
    public static ServerLine Current => Host.Current.Own<ServerLine>();

    /// <summary>Scheme, host and port. Null when there is no server at all; the game is then played offline.</summary>
    public Uri? Address { get => field ?? ServerSetting.Address; set; }

    public string Key { get => field ?? StackwellRuntime.ResolvedNakamaServerKey; set; }

    /// <summary>Makes what carries the HTTP requests. Asked for each login: after a change of network the former connections are dead.</summary>
    public Func<IHttpAdapter> MakeHttp { get; set; } = () =>
    {
        NoProxyForThisMachine.Install();
        // A long list of friends then takes a tenth of its bytes.
        return new HttpRequestAdapter(new HttpClient(new HttpClientHandler { AutomaticDecompression = DecompressionMethods.GZip }));
    };

    /// <summary>Makes a socket. Asked whenever the game connects.</summary>
    public Func<ISocketAdapter> MakeSocket { get; set; } = () => new WebSocketStdlibAdapter(maxMessageReadSize: MaxFrameBytesRead);

    /// <summary>Makes a connection to the voice server. Asked for each.</summary>
    public Func<IVoiceLink> MakeVoiceLink { get; set; } = () => new UdpVoiceLink();

    /// <summary>
    /// Awaited before every login, for a server that has to be started first. The message of a
    /// <see cref="ServerStartException"/> is shown to the player.
    /// </summary>
    public Func<Task> BeforeConnecting { get; set; } = ServerSetting.Check;

    /// <summary>A server on this machine needs no network.</summary>
    public bool MayBeReachable => Address is { } address && (address.IsLoopback || NetworkInterface.GetIsNetworkAvailable());
}
