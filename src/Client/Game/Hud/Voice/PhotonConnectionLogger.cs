namespace Brelta.Client;

/// <summary>Writes down how the voice chat connects, for when players can't hear each other. The voice client calls it.</summary>
public sealed class PhotonConnectionLogger : Node
{
    public void OnConnected() => Say("Connected to the server.");

    public void OnConnectedToMaster() => Say("Connected to the master server.");

    [Spare]
    public void OnRegionListReceived() => Say("Received the region list.");

    public void OnDisconnected(string cause) => Log.Warning(nameof(PhotonConnectionLogger), $"Disconnected: {cause}");

    static void Say(string text) => Log.Info(nameof(PhotonConnectionLogger), text);
}
