namespace Brelta.Client;

/// <summary>Connects to a voice server of its own and joins no room: a way to try a server. No scene places it.</summary>
[Spare]
public sealed class CustomVoiceConnect : Node
{
    public VoiceClient Client { get; } = new();

    protected override void OnFirstFrame() => Client.Connect(new VoiceAppSettings { Server = StackwellRuntime.Config?.CustomVoiceHost ?? "", Port = VoicePacket.UsualPort });

    protected override void OnDestroyed() => Client.Dispose();
}
