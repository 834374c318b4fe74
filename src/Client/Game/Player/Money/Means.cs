namespace Brelta.Client;

/// <summary>Whether a seat can pay what it is asked for.</summary>
public enum Means { InHand, InReach, OutOfReach }
