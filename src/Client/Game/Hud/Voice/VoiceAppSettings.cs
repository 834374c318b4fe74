namespace Brelta.Client;

/// <summary>Where the voices of a match meet. The server's game configuration names the place.</summary>
public sealed class VoiceAppSettings
{
    public string Server = "";
    public int Port;

    [Spare]
    public bool UseNameServer;
}
