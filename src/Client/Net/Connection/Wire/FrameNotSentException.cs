namespace Brelta.Client;

/// <summary>Something for the socket has surely not left the device, so it may be tried in another way.</summary>
public sealed class FrameNotSentException(string why) : Exception(why);
