namespace Brelta.Client;

/// <summary>A part of the game that opens at a certain level.</summary>
public enum GameFeature { None = 0, FriendGame = 1, Clan = 2, Event = 3, OfflineGame = 4 }
