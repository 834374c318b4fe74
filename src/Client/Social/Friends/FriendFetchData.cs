namespace Brelta.Client;

/// <summary>The player's friends, those who ask to be one, and those whom the player has asked.</summary>
public sealed record FriendFetchData(List<PlayerInfo> friendsList, List<PlayerInfo> friendsRequests, List<PlayerInfo> friendsRequestsSent);
