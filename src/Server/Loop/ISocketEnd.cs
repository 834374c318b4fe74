namespace Brelta.Server;

/// <summary>A door's end of one socket. Neither call may wait, or call back into the server.</summary>
public interface ISocketEnd
{
    void Send(byte[] frame);

    /// <summary>Closes the socket after all that was sent before.</summary>
    void Close(int code, string reason);
}
