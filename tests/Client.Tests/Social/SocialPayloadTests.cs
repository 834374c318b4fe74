/*
 * Pins the exact text that Handler sends for its remote calls: the name, the order of the keys and
 * what becomes of empty values. A table pairs each call with its text, and one loop runs them
 * against the scripted server. Moving, adding or dropping a key in a payload therefore fails here.
 */
namespace Brelta.Client.Tests.Social;

public sealed class SocialPayloadTests : CallFixture
{
    /// <summary>
    /// Empty values follow no common rule: a blank clan id is left out, ReportPlayer sends empty
    /// strings and DonateToRequest sends nulls. Some values change on the way: avatar 7 becomes the
    /// text '7', 'm..' loses one dot, and party mode "2" is sent as Online2Vs2.
    /// </summary>
    [Fact]
    public void KeysStandInTheirOrderAndOptionalOnesAreLeftOut()
    {
        (Func<Task> Call, string Sent)[] cases =
        [
            (() => Handler.GetFriendsCount("u"), "get_friends_count {'user_id':'u','limit':100}"),
            (() => Handler.ReportPlayer("u", "other", null),
                "report_player {'reportedUserId':'u','reportType':'other','reason':'','context':{},'reporterGroupId':'','reporterGroupName':''}"),
            (() => Handler.GetClanByIdRpc(" "), "get_clan_by_id {}"),
            (() => Handler.CreateGroupWithSpend("n", null, 7, true, null, 30),
                "create_group_with_spend {'name':'n','description':'','avatarUrl':'7','langTag':'','open':true,'maxCount':30}"),
            (() => Handler.DonateToRequest(new() { requestId = "r" }), "donation_donate {'requestId':'r','clanId':null,'clientActionId':null,'payWith':null}"),
            (() => Handler.SaveChannelMessage("u", "hi"), "save_channel_message {'friendId':'u','message':'hi','updatedMessage':false}"),
            (() => Handler.TryCancelMatchmakingAsync("", []), "try_cancel_matchmaking {}"),
            (() => Handler.AddToPartyStorage("p", ["a", "b"], "m"), "party_add_to_queue {'party_id':'p','member_ids':['a','b'],'game_mode':'m'}"),
            (() => Handler.GetPresentUserIds("m.."), "list_match_presences {'match_id':'m.'}"),
            (() => Handler.ClearRecentMatchAsync(" "), "clear_recent_match {}"),
            (() => Handler.SubmitFakeOnlineResultAsync(2, 0, null, true), "submit_fake_online_result {'rank':2}"),
            (() => Handler.SendPartyInviteNotification("me", "u", "p", GameMode.Online2Vs2),
                "send_party_invitation_notification {'receiver_id':'u','sender_id':'me','subject':'Party Invitation','content':{'message':'p','game_mode':'Online2Vs2'}}"),
            (() => Handler.SavePartyInvitationAsync("p", GameMode.Online4Player, "c", "m", null, new() { partyGameMode = "2" }),
                "save_party_invitation {'party_id':'p','game_mode':'Online4Player','group_invite':{'channel_id':'c','message_id':'m','group_id':'','content':"
                + "{'Content':'','isPartyMessage':false,'partyCount':0,'partyGameMode':'Online2Vs2','IsGroupMessage':false,'stickerMassage':false,"
                + "'joinedMessage':false,'leftMessage':false}}}"),
        ];
        foreach (var (call, sent) in cases)
        {
            // Nothing is awaited, so a call has to be complete when it returns. The expected text
            // serves as the message that tells which row failed.
            Assert.True(call().IsCompletedSuccessfully, sent);
            Assert.Equal(sent, Server.Sent[^1]);
        }
    }
}
