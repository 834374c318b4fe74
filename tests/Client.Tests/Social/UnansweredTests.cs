/*
 * Makes one question to the server fail and checks that no screen passes the missing answer off as
 * a fact. The constructor puts Ava and Ben into an open clan; each test then brings home the
 * players it needs. World.Script makes a question fail until Unscript lifts it, so the point at
 * which it is called decides which requests are hit.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

/// <summary>A question about other people gets no answer. Nothing then claims that there is nobody, or nothing.</summary>
public sealed class UnansweredTests : ClansFixture
{
    const string Members = "GET /v2/group/{id}/user";

    readonly Device ava, ben;

    public UnansweredTests()
    {
        (ava, ben) = (NewPlayer("Ava"), NewPlayer("Ben"));
        ClanOf("Lions", open: true, ben, ava);
    }

    [Theory]
    [InlineData("get_clan_by_id", "clan.not_member_any_clan")]
    [InlineData("get_profile_popup_data", "profile.no_badges")]
    [InlineData(Members, "matchmaking.no_one_s_online")]
    [InlineData("get_friend_gift_packages", "friend.no_gifts")]
    public void NothingIsSaidToBeMissing(string question, string claim)
    {
        ava.AtHome();
        // Scripted once Ava is home, so that the start of the game still gets its answers and the
        // popup is what meets the failure.
        World.Script(question, _ => throw ApiError.Internal());
        // The claim decides which popup is opened, namely the one where the false text would
        // stand. Both the clan and the badge claim belong to the profile.
        ava.Wait<Screen?>(async () => claim switch
        {
            "matchmaking.no_one_s_online" => await ClientCoordinator.Instance!.OpenPopup<FriendGameRequestPopup>(),
            "friend.no_gifts" => await ClientCoordinator.Instance!.OpenPopup<FriendGiftPopup>(),
            _ => await ClientCoordinator.Instance!.OpenPopup<ThisPlayerProfilePopup>(),
        });
        ava.Play(3);
        Assert.DoesNotContain(ava.Root.FindAll<Label>(), label => label.ActiveInTree && label.Text == LocalizationManager.Get(claim));
    }

    [Fact]
    public void AClanShowsWhatItsRecordAndEarlierAnswersSay()
    {
        var visitor = NewPlayer("Cy").AtHome();
        World.Script(Members, _ => throw ApiError.Internal());
        var clan = Visit(visitor, "Li");
        visitor.Play(1);
        // The member list fails, so the 2, for Ben and Ava, must come from the clan's own record.
        Assert.Equal($"{LocalizationManager.FormatNumber(2)}/{LocalizationManager.FormatNumber(30)}", clan.groupMemberCount.GetText());
        World.Unscript(Members);

        ben.AtHome();
        World.Do(server => server.Get<Donations>().Open(server.Accounts[ben.UserId], server.Get<Clans>().Of(ben.UserId)!.id, server.Get<Donations>().Rules.types[0]));
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        Assert.Contains("Ben", chat.donationPinLabel.GetText());
        // The pin was filled by a real answer before. A failed refresh has to leave Ben's request
        // standing and not clear it.
        World.Script("donation_get_hub", _ => throw ApiError.Internal());
        ava.Wait(chat.RefreshDonationHubQuietAsync);
        Assert.Contains("Ben", chat.donationPinLabel.GetText());
    }

    [Fact]
    public void WhoMayHaveJoinedIsNotToldThatTheirRequestIsOnItsWay()
    {
        const string OwnClan = "GET /v2/user/{id}/group";
        var newcomer = NewPlayer("Cy").AtHome();
        var profile = Visit(newcomer, "Li");
        // The question about Cy's own clans fails, not the joining. The clan is open, so the press
        // may have made Cy a member, and the client can promise neither; the chat that opens at
        // the end shows that Cy was in.
        World.Script(OwnClan, _ => throw ApiError.Internal());
        newcomer.Press(profile.requestButton);
        AssertToast(newcomer, "common.connection_error_please_try_again");
        World.Unscript(OwnClan);
        newcomer.Play(2);
        Assert.NotNull(Open<ChatGroupPopup>(newcomer));
    }

    [Fact]
    public void AChatThatIsNoLongerThePlayersSaysSoInsteadOfBlamingTheLine()
    {
        ava.AtHome();
        ben.AtHome().Wait(ben.Get<AllData>().DeleteGroupAsSuperAdmin);
        // Ben's device acted last, so Ava's has to take the thread back before its screen is used.
        ava.TakeThread();
        ava.Press(ava.Find<HomePanel>()!.groupsButton);
        AssertToast(ava, "notif.ve_been_kicked_from_clan");
        ava.Play(3);
        Assert.True(ava.Find<ChatGroupPopup>() is null && ava.Find<HomePanel>() is not null);
    }

    [Fact]
    public void AChatOnAMuteLineSaysSoWithoutAskingForLong()
    {
        ava.AtHome().Press(ava.Find<HomePanel>()!.groupsButton);
        ava.PlayUntil(() => ava.Find<ChatGroupPopup>() is not null, atMost: 5);
        // The line falls silent with the chat already open, and AssertToast then sets the limit:
        // the player must be told within 15 seconds.
        ava.Line.IsSilent = true;
        AssertToast(ava, "common.connection_error_please_try_again");
    }
}
