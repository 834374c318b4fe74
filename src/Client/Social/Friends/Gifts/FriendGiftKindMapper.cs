/*
 * Turns a package id into its gift kind, ignoring case; null and unknown ids count as NewFriends,
 * so a new package still gets colours.
 */
namespace Brelta.Client;

public static class FriendGiftKindMapper
{
    [Spare]
    public const string NewFriendsPackageId = "new_friends";
    public const string CloseFriendsPackageId = "close_friends";

    public static FriendGiftKind FromPackageId(string? packageId) =>
        CloseFriendsPackageId.Equals(packageId, StringComparison.OrdinalIgnoreCase) ? FriendGiftKind.CloseFriends : FriendGiftKind.NewFriends;
}
