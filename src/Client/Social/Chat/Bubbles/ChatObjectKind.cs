namespace Brelta.Client;

/// <summary>The kinds of bubbles. The player's own stand on the right.</summary>
public enum ChatObjectKind
{
    Left = 0,
    Right = 1,
    SomeOneLeft = 2,
    SomeOneJoined = 3,
    SomeOneKicked = 4,
    StickerRight = 5,
    StickerLeft = 6,
    PartyGame = 7,
    FriendGiftLeft = 8,
    FriendGiftRight = 9,

    /// <summary>Somebody is no longer a co-leader.</summary>
    ClanRoleNotice = 10,

    AdminPromote = 11,
    PartyGame2Vs2 = 12,
    Donation = 13,
}
