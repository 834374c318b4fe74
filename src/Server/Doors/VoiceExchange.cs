using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Brelta.Server;

/// <summary>Carries datagrams between the network and the <see cref="VoiceRooms"/> on the server's thread.</summary>
sealed class VoiceExchange : IDisposable
{
    const int MaxCallers = 1024;

    /// <summary>A flood must not pile up in front of the matches.</summary>
    const int MaxPacketsWaiting = 512;

    sealed record End(NetPeer Peer, NetManager Net) : IVoiceEnd
    {
        public void Send(VoicePacket packet)
        {
            Peer.Send(packet.Write(), packet.IsReliable ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
            Net.TriggerUpdate();
        }

        public void Close() => Peer.Disconnect();

        // A peer equals every other from the same address.
        public bool Equals(End? other) => ReferenceEquals(Peer, other?.Peer);

        public override int GetHashCode() => Peer.Id;
    }

    /// <summary>Silences the package's own log, which would write a line to the terminal for every datagram that it can't read.</summary>
    sealed class NoLog : INetLogger
    {
        public void WriteNet(NetLogLevel level, string str, params object[] args) { }
    }

    readonly ServerThread loop;
    readonly NetManager net;
    int waiting;

    static VoiceExchange() => NetDebug.Logger = new NoLog();

    public VoiceExchange(ServerThread loop, IPEndPoint place)
    {
        this.loop = loop;
        var events = new EventBasedNetListener();
        var isV6 = place.AddressFamily == AddressFamily.InterNetworkV6;
        // Every packet is sent at once, so its own beat can be slow.
        net = new NetManager(events) { UnsyncedEvents = true, AutoRecycle = true, UpdateTime = 100, IPv6Enabled = isV6, MaxFragmentsCount = 1 };
        events.ConnectionRequestEvent += Answer;
        events.PeerConnectedEvent += peer => Tell(rooms => rooms.Arrive(new End(peer, net)));
        events.PeerDisconnectedEvent += (peer, _) => Tell(rooms => rooms.Depart(new End(peer, net)));
        events.NetworkReceiveEvent += (peer, reader, _, _) => Receive(peer, reader);
        var v4 = !isV6 ? place.Address
            : place.Address.Equals(IPAddress.IPv6Any) ? IPAddress.Any
            : IPAddress.Loopback;
        if (!net.Start(v4, isV6 ? place.Address : IPAddress.IPv6Loopback, place.Port))
            throw new SocketException((int)SocketError.AddressAlreadyInUse);
    }

    public bool HasCallers => net.ConnectedPeersCount > 0;

    void Answer(ConnectionRequest request)
    {
        if (net.ConnectedPeersCount < MaxCallers && request.Data.TryGetString(out var greeting) && greeting == VoicePacket.Greeting)
            request.Accept();
        else
            request.RejectForce();
        net.TriggerUpdate();
    }

    void Receive(NetPeer peer, NetPacketReader reader)
    {
        if (reader.AvailableBytes > VoicePacket.MaxBytes || waiting >= MaxPacketsWaiting)
            return;
        var bytes = reader.GetRemainingBytes();
        Interlocked.Increment(ref waiting);
        Tell(rooms =>
        {
            Interlocked.Decrement(ref waiting);
            rooms.Receive(new End(peer, net), bytes);
        });
    }

    void Tell(Action<VoiceRooms> work) => loop.Do(server => work(server.Get<VoiceRooms>()));

    public void Dispose() => net.Stop();
}
