/*
 * Tells the two friend gift packages apart, for choosing rows and colours.
 */
namespace Brelta.Client;

public enum FriendGiftKind { NewFriends = 0, CloseFriends = 1 }
