/*
 * Checks how Handler and Store deal with single answers about clans, all of them scripted.
 * BuiltIns holds the answers to the Nakama calls and Server those to the game's own calls; several
 * answers to one call are used up in order, and the last is repeated. A null answer stands for a
 * call that brought none. The tests look at the result, at the calls that were sent and, for the
 * unread mark, at a stored preference.
 */
namespace Brelta.Client.Tests.Social;

public sealed class ClanCallTests : SocialFixture
{
    const string MyClans = "GET /v2/user/me/group";
    const string TakenBack = "{'Content':'please','deletedMessage':true}", Cancelled = "{'Content':'please','donation':{'status':'Cancelled'}}";

    /// <summary>
    /// The first withRoom of the 100 clans have one member of 30 and the rest are full. The cursor
    /// never runs out, so a listing has to stop by itself.
    /// </summary>
    static string Page(int withRoom, string cursor) =>
        ListOf("groups", Enumerable.Range(0, 100).Select(number => $"{{'id':'{cursor}{number}','max_count':30,'edge_count':{(number < withRoom ? 1 : 30)}}}"), $"'cursor':'{cursor}',");

    [Fact]
    public void ListingsStopWhenTheyHaveEnough()
    {
        // Two pages give 30 + 30 clans with room, which is enough. The third is left for the
        // search by id, which finds c99 though it is full.
        BuiltIns.Answer("GET /v2/group", Page(30, "a"), Page(30, "b"), Page(30, "c"));
        Assert.Equal(60, Finish(Handler.GetGroupsList()).Data!.Count);
        Assert.Equal("c99", Finish(Handler.GetGroupById("c99")).Data!.Id);

        BuiltIns.Sent.Clear();
        // A search that finds nothing gives up after 40 pages and reports success without data.
        Assert.Equal(new(true, null), Finish(Handler.GetGroupById("nowhere")));
        Assert.Equal(40, BuiltIns.Sent.Count);
    }

    /// <summary>
    /// An answer of {} counts as done because it refuses nothing; no answer and success false do
    /// not. Two calls sent in all mean that no other call is tried after a failure.
    /// </summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("{'success':false}", false)]
    [InlineData("", true)]
    [InlineData("{}", true)]
    public void NeitherSilenceNorARefusalCountsAsDoneOrLeadsToTheFreeUpgrade(string? reply, bool done)
    {
        Server.Answer("upgrade_group_max_count_with_spend", [reply]);
        Server.Answer("kick_or_deny", [reply]);
        Assert.Equal(done, Finish(Handler.UpgradeGroupMaxCountWithSpend("g", "n", "", 1, true, "", 40)).Success);
        Assert.Equal(done, Finish(Handler.RemoveGroupMember("g", "ann", isDeny: true)).Success);
        Assert.Equal(2, Server.Sent.Count);
    }

    /// <summary>
    /// Here success has to be true itself: the number 1 leads to leave_failed, and an error text is
    /// passed on. channel_leave must not be sent while the player is still a member.
    /// </summary>
    [Theory]
    [InlineData("{'success':true}", true, "")]
    [InlineData("{'success':1}", false, "leave_failed")]
    [InlineData("{'error':'no'}", false, "no")]
    [InlineData(null, false, "RPC returned empty response.")]
    public void TheChatIsLeftOnlyWithTheClan(string? reply, bool left, string data)
    {
        Server.Answer("leave_group_with_succession", [reply]);
        Assert.Equal(new(left, data), Finish(Handler.LeaveGroup("g", MemberStatus.Member, "me", "c", null)));
        Assert.Equal(left, BuiltIns.Asked("channel_leave").Any());
    }

    [Fact]
    public void AJoinRequestIsNoClan()
    {
        // State 3 is a request to join and gives no clan. The second answer is null, and then the
        // call throws, so that not knowing is kept apart from having no clan.
        BuiltIns.Answer(MyClans, "{'user_groups':[{'state':3,'group':{'id':'g'}}]}", null);
        Assert.Null(Finish(Store.GetUserGroup()));
        Assert.Throws<InvalidOperationException>(() => Finish((Task)Store.GetUserGroup()));
    }

    /// <summary>
    /// m0 is the newest message, and the stored id tells how far the player had read. Messages
    /// taken back, cancelled donations and ones without content don't count: with m2 stored, m0
    /// taken back and m1 readable, the chat is unread, but with m1 stored it is not. An id from
    /// another clan or a damaged record makes it unread.
    /// </summary>
    [Theory]
    [InlineData("{'lastGroupMessage':'m0','currentGroupId':'g'}", false, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", true, "{'Content':'hi'}", "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", false, "{}", "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m0','currentGroupId':'former'}", true, "{'Content':'hi'}")]
    [InlineData("damaged", true, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m0','currentGroupId':'g'}", false, TakenBack, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", false, TakenBack, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m0','currentGroupId':'g'}", false, Cancelled, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", false, Cancelled, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", false, "{'Content':'oops','deletedMessage':true}", TakenBack, "{'Content':'hi'}")]
    [InlineData("{'lastGroupMessage':'m1','currentGroupId':'g'}", true, "{'Content':'hi'}", TakenBack)]
    [InlineData("{'lastGroupMessage':'m2','currentGroupId':'g'}", true, TakenBack, "{'Content':'hi'}", "{'Content':'older'}")]
    public void AStartJoinsThePresentClansChatAndFindsWhatIsUnread(string stored, bool unread, params string[] newestFirst)
    {
        Preferences.Current.Set("channelsGroupPref", Json(stored));
        BuiltIns.Answer(MyClans, "{'user_groups':[{'state':2,'group':{'id':'g'}}]}");
        BuiltIns.Answer("channel_join", "{'channel':{'id':'c'}}");
        // The first request gets the newest message alone, the next ones the whole list.
        BuiltIns.Answer("GET /v2/channel/c", ListOf("messages", [ChannelMessage("m0", newestFirst[0])]),
            ListOf("messages", newestFirst.Select((content, place) => ChannelMessage($"m{place}", content))));

        Finish(Store.GetUserGroup());
        Store.MarkHomeGroupAsSeen();
        Store.LoadChatsChannels();
        Finish(Store.SetGroupChannleData());
        Finish(Store.GetInGroupChannel());

        Assert.Contains(BuiltIns.Asked("channel_join"), join => join.Contains("'target':'g'"));
        Assert.Equal(unread, Store.GroupHaveNewMessage);
    }

    /// <summary>
    /// The answer names gem alone; what it leaves out must stay as it was and not be set to zero.
    /// </summary>
    [Fact]
    public void ADonationWhoseRecordNamesNoTicketsTakesNoneAway()
    {
        var me = Store.thisPlayer!;
        me.ticketInventory = new() { rewheel = 2, realTimeGifts = { [1] = 3 } };
        Server.Answer("donation_donate", "{'success':true,'player':{'gem':7}}");
        Finish(Store.DonateToRequest("clan", "request", "gem"));
        Assert.Equal(7, me.gem);
        Assert.Equal(2, me.ticketInventory.rewheel);
        Assert.Equal(3, me.ticketInventory.realTimeGifts.GetValueOrDefault(1));
    }
}
