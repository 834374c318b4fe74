namespace Brelta.Client;

/// <summary>The parts of the lobby that the player sees turn into the door.</summary>
public sealed record MatchFoundLobby(Node? MagnifyingGlass, Node? PartyMatchFull, Node? GameModeBadge);
