namespace Brelta.Client;

/// <summary>Where a player stands with an event; each has its screen.</summary>
public enum EventState { Waiting, Open, Joined, Over }
