namespace Brelta.Client;

/// <summary>What a message of a chat channel says. From <see cref="Joined"/> on, the server itself writes them into a clan's channel.</summary>
public enum ChannelMessageCode { Chat = 0, Updated = 1, Removed = 2, Joined = 3, Added = 4, Left = 5, Kicked = 6, Promoted = 7, Banned = 8, Demoted = 9 }
