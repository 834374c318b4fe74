namespace Brelta.Client;

/// <summary>Whether the player plays with the server or without it.</summary>
public enum ConnectionState { Offline = 0, Online = 1 }
