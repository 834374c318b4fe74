/*
 * Joins the client and server ends of a voice connection in one object: Open enters the server's
 * VoiceRooms, packets cross the line as written bytes, and Close, Dispose or a refused Open end in
 * Break.
 */
using Brelta.Client;
using Brelta.Rules;

namespace Brelta.Testbed;

/// <summary>Both ends of a voice connection on a <see cref="MemoryLine"/>.</summary>
sealed class MemoryVoiceLink(MemoryLine line) : IVoiceLink, IVoiceEnd
{
    VoiceRooms? rooms;
    bool isOver;
    int soundsSent;

    public event Action? Connected;

    public event Action<byte[]>? Received;

    public event Action<string>? Disconnected;

    public void Open(string server, int port) => line.Up(() =>
    {
        // Tested inside the callback, so a link broken before it runs never enters the rooms.
        if (isOver || line.BlocksVoice || line.Server is not { } reached || reached.Settings.VoicePort != port)
        {
            Break();
            return;
        }

        (rooms = reached.Get<VoiceRooms>()).Arrive(this);
        line.Down(() => Connected?.Invoke());
    });

    void IVoiceLink.Send(VoicePacket packet)
    {
        // Only unreliable packets count towards loss: at 3, the third and sixth vanish. Testing
        // for 0 first avoids dividing by zero.
        if (packet.IsReliable || line.LosesEveryNthSound == 0 || ++soundsSent % line.LosesEveryNthSound != 0)
            line.Up(() => rooms?.Receive(this, packet.Write()));
    }

    void IVoiceEnd.Send(VoicePacket packet) => line.Down(() => Received?.Invoke(packet.Write()));

    void IVoiceEnd.Close() => Break();

    public void Dispose() => Break();

    public void Break()
    {
        rooms?.Depart(this);
        // Packets still on their way up then find null and are dropped, and a second Break departs
        // from nothing.
        rooms = null;
        // However often Break runs, Disconnected is posted once.
        if (!isOver)
            line.Post(() => Disconnected?.Invoke("Broken"));
        isOver = true;
    }
}
