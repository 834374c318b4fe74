/*
 * Gives the kinds of notification their fixed numeric codes. The numbers are written out, so the
 * order of the lines doesn't matter, but changing a number changes which code a name stands for.
 */
namespace Brelta.Client;

/// <summary>The code of a notification. Those below zero are the game server's own; the others are the game's.</summary>
public enum NotificationType
{
    FriendRequestReceived = -2,
    FriendRequestAccepted = -3,
    IGotAcceptedToJoinClan = -4,
    SomeoneRequeesstedToJoinYourClan = -5,
    YouArePromotedToGroupLeader = -8,
    /// <summary>
    /// A separate value from FriendDeclinedMyRequest, 111, despite the similar name: a test for one
    /// doesn't match the other.
    /// </summary>
    FriendDeclinedMyRequestNakamaNotif = -9,
    PartyInvitation = 101,
    PartyInviteRecieved = 102,
    DeclinePartyInvitataion = 103,
    PartyInfoRecieved = 104,
    PartyJoinRejectedMatchmakingStarted = 105,
    OfflineMatchRewards = 107,
    InviteReward = 110,
    FriendDeclinedMyRequest = 111,
    ClanDeclinedMyRequest = 112,
    FriendRemovedMe = 113,
    FriendMessage = 114,
    NewsNotification = 115,
    FriendGiftPackage = 116,
    ClanDonation = 117,
    WeeklyLeaderboardReward = 200,
    MonthlyLeaderboardReward = 201,
    ClanMonthlyLeaderboardReward = 202,
    TournamentLeaderboardReward = 300,
    PartyCountMessageUpdate = 1001,
    PlayerPersonalNotification = 1002,
    GroupJoinRequestSuperAdminRefresh = 1003,
}
