using System.Net.Sockets;
using LiteNetLib;

namespace Brelta.Client;

/// <summary>The voice line over the network. Looking up the name and waiting for threads happen away from the main thread.</summary>
public sealed class UdpVoiceLink : IVoiceLink
{
    /// <summary>The package's own log goes to the terminal, with a line for every datagram that it can't read.</summary>
    sealed class NoLog : INetLogger
    {
        public void WriteNet(NetLogLevel level, string str, params object[] args) { }
    }

    readonly NetManager net;
    Task opening = Task.CompletedTask;

    static UdpVoiceLink() => NetDebug.Logger = new NoLog();

    public UdpVoiceLink()
    {
        var events = new EventBasedNetListener();
        // Every packet is sent at once, so its own beat can be slow.
        net = new NetManager(events) { UnsyncedEvents = true, AutoRecycle = true, UpdateTime = 100, ReconnectDelay = 200, MaxConnectAttempts = 25 };
        events.ConnectionRequestEvent += request => request.RejectForce();
        events.PeerConnectedEvent += _ => Connected?.Invoke();
        events.PeerDisconnectedEvent += (_, end) => Disconnected?.Invoke($"{end.Reason}");
        events.NetworkReceiveEvent += (_, reader, _, _) => Received?.Invoke(reader.GetRemainingBytes());
    }

    public event Action? Connected;

    public event Action<byte[]>? Received;

    public event Action<string>? Disconnected;

    public void Open(string server, int port) => opening = Task.Run(() =>
    {
        try
        {
            Opus.WarmUp();
            if (!net.Start() || net.Connect(server, port, VoicePacket.Greeting) is null)
                Disconnected?.Invoke("NoSocket");
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            Disconnected?.Invoke(error.Message);
        }
    });

    public void Send(VoicePacket packet)
    {
        net.FirstPeer?.Send(packet.Write(), packet.IsReliable ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
        net.TriggerUpdate();
    }

    public void Dispose() => opening.ContinueWith(_ => net.Stop(), TaskScheduler.Default);
}
