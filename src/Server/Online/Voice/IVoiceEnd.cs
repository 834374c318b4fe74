namespace Brelta.Server;

/// <summary>A door's end of one game's line to the voice rooms.</summary>
public interface IVoiceEnd
{
    void Send(VoicePacket packet);

    void Close();
}
