namespace Brelta.Client;

/// <summary>What another person is to the player.</summary>
public enum FriendStatus { Friend = 0, Requested = 1, SentMeRequest = 2, None = 3, Blocked = 4 }
