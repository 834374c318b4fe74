/*
 * Checks clan donations from request to collection, with attention to who may act, who pays and
 * what is paid out. Act sends the donation calls with one common payload, Ask opens a request and
 * returns its id, and Code reads the refusal. The tests then compare tickets, gems and cards on
 * the accounts, so a payment made twice or lost shows up as a wrong number.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class DonationTests : ClanFixture
{
    int actions;

    /// <summary>
    /// Unless a test names the action, each call gets a new number and counts as a new deed.
    /// Repeating a name makes it a retry, which gets the first answer again and isn't charged
    /// twice.
    /// </summary>
    JsonNode Act(BareClient actor, string call, string? requestId = null, string payWith = "ticket", string? action = null, string type = "reroll") =>
        actor.Call($"donation_{call}", new { clanId, requestId, payWith, type, clientActionId = action ?? $"{++actions}" });

    string Ask(BareClient requester, string type = "reroll") => (string)Act(requester, "create_request", type: type)["request"]!["requestId"]!;

    static string? Code(JsonNode answer) => (string?)answer["errorCode"];

    [Fact]
    public void OneDonorPaysOnceAndOnlyTheRequesterCollects()
    {
        var request = Ask(member);
        Assert.Equal("OWN_REQUEST", Code(Act(member, "donate", request)));
        Assert.Equal("NOT_IN_CLAN", Code(Act(stranger, "donate", request)));
        Assert.Equal(Act(leader, "donate", request, action: "same").ToJsonString(), Act(leader, "donate", request, action: "same").ToJsonString());
        var late = Act(coLeader, "donate", request);
        Assert.Equal("REQUEST_FULL", Code(late));
        Assert.Equal("Somebody was quicker than you!", (string)late["error"]!);

        Assert.Equal([1, 0], new[] { member, leader }.Select(viewer => viewer.Call("donation_get_hub", new { clanId })["activeRequests"]!.AsArray().Count));
        Assert.Equal([false, true, false], new[] { leader, member, member }.Select(actor => Succeeds(Act(actor, "collect", request))));
        // Each player began with one reroll: the leader gave theirs once despite the retry, the
        // late co-leader kept theirs, and the member collected one.
        Assert.Equal([0, 1, 2], new[] { leader, coLeader, member }.Select(player => player.Account.Player.ticketInventory.reroll));
        Assert.Equal(3, leader.Account.Player.xp);
        Assert.Equal(1, (int)stranger.Call("donation_get_clan_stats", new { clanId })["memberMonthlyDonations"]![leader.UserId]!);
    }

    [Fact]
    public void CancellingTakesTheMessageBackAndKeepsTheCooldown()
    {
        // The leader joins the chat first to hear both the request and its withdrawal, code 0 and
        // then code 1.
        JoinChat(leader);
        Act(member, "cancel_request", Ask(member));
        Assert.Equal([(0, false), (1, true)], leader.Take("channel_message").Select(heard => ((int)heard["code"]!, (bool)JsonNode.Parse((string)heard["content"]!)!["deletedMessage"]!)));
        Assert.Equal("COOLDOWN", Code(Act(member, "create_request")));

        // The clock was a month ahead, and is set right.
        world.ClockError = TimeSpan.FromDays(-30);
        // The last request now lies 30 days in the future, and must not keep the cooldown running
        // until then.
        Assert.True(Succeeds(Act(member, "create_request")));

        // The leader has made no request in this test, so the refusal can't come from a cooldown.
        world.Server.Content.Edit("game-info", info => info["donationIsActive"] = false);
        Assert.Equal("DONATIONS_DISABLED", Code(Act(leader, "create_request")));
    }

    [Fact]
    public void LeavingPaysOutAFilledRequestAndCancelsAnOpenOne()
    {
        var filled = Ask(member, "escape");
        var open = Ask(coLeader);
        var cards = member.Account.Player.prisonEscapeCardCount;
        // An escape donation is paid with these cards, so at zero the ticket is refused and the
        // request stays open for the 10 gems paid next.
        world.Change(leader.UserId, me => me.Player.prisonEscapeCardCount = 0);
        Assert.Equal("NO_TICKET", Code(Act(leader, "donate", filled)));
        Act(leader, "donate", filled, "gem");
        Array.ForEach([member, coLeader], leaving => leaving.Call("leave_group_with_succession", new { groupId = clanId }));
        Assert.Equal(cards + 1, member.Account.Player.prisonEscapeCardCount);
        Assert.Equal(50, leader.Account.Player.gem);
        Assert.Equal("REQUEST_NOT_FOUND", Code(Act(leader, "donate", open)));
    }
}
