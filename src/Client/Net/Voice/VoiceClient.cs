using System.Collections.Concurrent;
using static Brelta.Rules.VoicePacket;

namespace Brelta.Client;

/// <summary>
/// Connects to the voice server, joins a room, and plays everybody in it. It tries nothing twice by itself. Its state and its
/// events belong to the main thread; sound goes past that thread in both directions.
/// </summary>
public sealed class VoiceClient : IDisposable
{
    readonly Host host = Host.Current;
    readonly ConcurrentDictionary<int, SpeechStream> speakers = [];
    volatile IVoiceLink? link;
    volatile VoiceClientState state;

    public VoiceClient() => Recorder = new SpeechRecorder(host.Audio.Input, SendSound);

    public event Action? Connected, Joined, JoinFailed;

    public event Action<string>? Disconnected;

    /// <summary>Somebody in the room can be heard from now on. Their actor number and user id are those that the server names.</summary>
    public event Action<int, string, SpeechStream>? SpeakerLinked;

    public event Action<int>? SpeakerLeft;

    public VoiceClientState State => state;

    public SpeechRecorder Recorder { get; }

    public int LocalActor { get; private set; }

    /// <summary>No more voices than a room of this size has are played.</summary>
    public int MaxPlayers { get; set; } = 4;

    /// <summary>Does nothing with a blank address, or unless it is disconnected.</summary>
    public void Connect(VoiceAppSettings settings)
    {
        if (state != VoiceClientState.Disconnected || string.IsNullOrWhiteSpace(settings.Server))
            return;
        var opened = host.Own<ServerLine>().MakeVoiceLink();
        link = opened;
        state = VoiceClientState.Connecting;
        opened.Connected += () => Later(opened, () => Become(VoiceClientState.Connected, Connected));
        opened.Disconnected += cause => Later(opened, () => Lose(cause));
        opened.Received += bytes => Receive(opened, bytes);
        opened.Open(settings.Server, settings.Port);
    }

    /// <summary>Only one join is under way at a time.</summary>
    /// <param name="fetchPass">Gives what the game server has made out for the room, or null.</param>
    public async Task Join(Func<Task<string?>> fetchPass)
    {
        if (state != VoiceClientState.Connected || link is not { } asking)
            return;
        state = VoiceClientState.Joining;
        var pass = await fetchPass();
        if (link != asking)
            return;
        if (pass is null)
            Become(VoiceClientState.Connected, JoinFailed);
        else
            asking.Send(Of(Kinds.Join, text: pass));
    }

    /// <summary>Ends the connection, and with it the stay in the room. No event tells of it.</summary>
    public void Disconnect()
    {
        link?.Dispose();
        link = null;
        state = VoiceClientState.Disconnected;
        foreach (var speaker in speakers.Values)
            speaker.Dispose();
        speakers.Clear();
    }

    void Lose(string cause)
    {
        Disconnect();
        Disconnected?.Invoke(cause);
    }

    void Become(VoiceClientState next, Action? tell)
    {
        state = next;
        tell?.Invoke();
    }

    /// <summary>A link that was given up is never heard of again.</summary>
    void Later(IVoiceLink from, Action work) => host.Post(() =>
    {
        if (link == from)
            work();
    });

    void SendSound(ushort number, ReadOnlySpan<byte> sound)
    {
        if (state == VoiceClientState.Joined)
            link?.Send(new VoicePacket(Kinds.Sound, 0, number, sound.ToArray()));
    }

    void Receive(IVoiceLink from, byte[] bytes)
    {
        if (Read(bytes) is not { } packet)
            return;
        if (packet.Kind != Kinds.Sound)
            Later(from, () => Obey(packet));
        else if (speakers.TryGetValue(packet.Actor, out var speaker))
            speaker.Take(packet.Number, packet.Body);
    }

    void Obey(VoicePacket packet)
    {
        switch (packet.Kind)
        {
            case Kinds.Joined:
                LocalActor = packet.Actor;
                Become(VoiceClientState.Joined, Joined);
                break;
            case Kinds.Refused:
                Become(VoiceClientState.Connected, JoinFailed);
                break;
            case Kinds.Entered when speakers.Count < MaxPlayers - 1 && !speakers.ContainsKey(packet.Actor):
                // Whoever listens may mute it before it gets its first sound.
                var speaker = new SpeechStream(host);
                SpeakerLinked?.Invoke(packet.Actor, packet.Text, speaker);
                speakers[packet.Actor] = speaker;
                break;
            case Kinds.Left when speakers.TryRemove(packet.Actor, out var gone):
                gone.Dispose();
                SpeakerLeft?.Invoke(packet.Actor);
                break;
        }
    }

    public void Dispose()
    {
        Recorder.Stop();
        Disconnect();
    }
}
