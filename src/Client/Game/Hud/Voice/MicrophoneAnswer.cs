namespace Brelta.Client;

/// <summary>What the player says when the system asks whether the game may hear them.</summary>
public enum MicrophoneAnswer { Granted, Denied, DeniedAndDontAskAgain }
