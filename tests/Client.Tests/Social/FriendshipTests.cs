/*
 * Plays requests, acceptances, blocks, refusals and suggestions between players on one server and
 * checks what the client then believes. The device under test acts through AllData or its screens;
 * the other side is often a bare client or a plain account, whose doings reach the device by way
 * of the server. Wait plays until a call has finished, while Host.Run starts one and lets the test
 * go on, which is how the tests make events cross.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

public sealed class FriendshipTests : FriendsFixture
{
    static void AskByCode(Device game, string code, string answerKey)
    {
        // The search popup must already be open. The field is emptied first so that Write types
        // the code alone and not behind what the last attempt left.
        var field = game.Find<SubmitField>()!;
        field.Text = "";
        field.Focus();
        Write(game, code);
        AssertToast(game, answerKey);
        game.Play(2);
    }

    [Fact]
    public void ACodeMakesAFriendWhoseLightFollowsTheirSockets()
    {
        var sara = World.AtHome();
        var tom = World.AtHome(me => me.Player.invite_code = "AB2345");
        var away = World.NewAccount();
        // A second friend, whom the test never connects, so that Tom is not alone in the list when
        // Light reads its first row.
        World.Do(server => server.Get<Friendships>().Join(sara.UserId, away));
        var panel = sara.Open<FriendPanel>();
        Press(sara, panel.Find<Button>("Search")!);
        AskByCode(sara, " ", "friend.enter_code_first");
        // Her own code in lower case is still recognised as hers, so case does not count.
        AskByCode(sara, sara.Account.Player.invite_code.ToLowerInvariant(), "friend.cannot_request_yourself");
        AskByCode(sara, "nobody", "user_id.invalid");
        Assert.Contains(tom.UserId, Suggested());
        // This is Tom's code with Persian digits. It must count as the same code, which the next
        // attempt in Latin digits confirms by being told that the request was already sent.
        AskByCode(sara, "AB۲۳۴۵", "common.request_was_sent");
        Assert.DoesNotContain(tom.UserId, Suggested());
        AskByCode(sara, "AB2345", "friend.ve_already_sent_this_user");

        Assert.True(tom.Wait(() => tom.Get<AllData>().AcceptFriend(sara.UserId)).Success);
        Assert.Equal(OnlineStatusEnum.Online, Light());
        tom.Wait(() => tom.Get<ServerHandler>().SetPresenceIngameAsync());
        Assert.Equal(OnlineStatusEnum.InGame, Light());

        // The friends are fetched again while the light is read in each of 60 frames. A refresh
        // that dropped the known statuses before the new ones came would put a second value into
        // the set.
        Host.Run(sara.Get<AllData>().FetchFriends);
        HashSet<OnlineStatusEnum> meanwhile = [];
        for (var frame = 0; frame < 60; frame++)
            meanwhile.Add(Light(seconds: 1 / 60.0));
        Assert.Equal([OnlineStatusEnum.InGame], meanwhile);

        // The new socket is there before the lost one is missed.
        var second = new BareClient(World, tom.Name).LogIn().Connect();
        tom.Kill();
        // The second socket keeps Tom online, but just the killed device had announced that he was
        // in game.
        Assert.Equal(OnlineStatusEnum.Online, Light());
        second.Disconnect();
        Assert.Equal(OnlineStatusEnum.Offline, Light());

        IEnumerable<string?> Suggested() => sara.Find<SearchPeoplePopup>()!.FindAll<SearchPeopleUserCard>().Select(card => card.GetPlayerInfo()!.UserId);

        OnlineStatusEnum Light(double seconds = 1)
        {
            sara.Play(seconds);
            return sara.Find<FriendPanel>()!.Find<ScrollList<string>>()!.NodeOf(0)!.Find<OnlineStatus>()!.Status;
        }
    }

    [Fact]
    public void TheCodeOfABlockedPlayerAsksToUnblockAndAFailedRefreshUnblocksNobody()
    {
        var (sara, tom) = TwoFriends();
        var data = sara.Get<AllData>();
        Assert.True(sara.Wait(() => data.RemoveFriend(tom.UserId, alsoBlock: true)));
        // The refresh gets a block list it cannot read. It must keep the block it knows and not
        // take the failure for an empty list.
        World.Script("get_blocked_players", _ => "rubbish");
        sara.Wait(data.FetchFriends);
        Assert.Equal(FriendStatus.Blocked, sara.Wait(() => data.GetFriendStatusOfUser(tom.UserId)));
        tom.Wait(() => tom.Get<AllData>().FetchFriends());
        tom.Open<SearchPeoplePopup>();
        AskByCode(tom, sara.Account.Player.invite_code, "friend.they_blocked_you");

        sara.Open<SearchPeoplePopup>().Find<SubmitField>()!.Text = tom.Account.Player.invite_code;
        Press(sara, sara.Find<SearchPeoplePopup>()!.Find<Button>("Send")!);
        Press(sara, ButtonOf(sara.Find<ConfirmationPopup>()!, "common.yes"));
        Assert.Null(sara.Find<ConfirmationPopup>());
        // One yes does two things: it lifts the block and sends the request that the code was
        // entered for.
        Assert.True(World.Do(server => server.Get<Friendships>().HasAsked(sara.UserId, tom.UserId)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AcceptingARequestThatWasWithdrawnMakesNoFriend(bool isListingLost)
    {
        var sara = World.AtHome();
        var gone = World.NewClient();
        var goneId = gone.UserId;
        var data = sara.Get<AllData>();
        gone.Call("block_player", new { targetUserId = sara.UserId });
        // In the second case the friend listing is lost as well, so the client has no fresh list
        // to correct itself by and must still end at None.
        if (isListingLost)
            sara.Line.LoseAnswerTo("GET /v2/friend");
        Assert.False(sara.Wait(() => data.AcceptFriend(goneId)).Success);
        Assert.Equal(FriendStatus.None, sara.Wait(() => data.GetFriendStatusOfUser(goneId)));
    }

    [Fact]
    public void WhoeverAsksAfterAnUnheardRefusalIsNotAskedAnyMore()
    {
        var sara = World.AtHome();
        var tom = World.NewClient();
        var (saraId, tomId) = (sara.UserId, tom.UserId);
        var data = sara.Get<AllData>();
        Assert.True(sara.Wait(() => data.RequestFriend(new PlayerInfo { UserId = tomId }, tomId)).Success);
        // The block ends Sara's request and is lifted again at once, so Tom's own request is what
        // she hears of. It has to replace the request she remembers sending, or he would stand in
        // both lists.
        tom.Call("block_player", new { targetUserId = saraId });
        tom.Call("unblock_player", new { targetUserId = saraId });
        tom.Call("send_friend_request", new { targetUserId = saraId });
        sara.Play(2);
        Assert.Equal(FriendStatus.SentMeRequest, data.Friends.KnownStatusOf(tomId));
        Assert.Empty(sara.Wait(data.GetFriendsRequestsSentList));
    }

    [Fact]
    public void WhoeverAcceptsWhileTheyAreBlockedIsNoFriend()
    {
        var sara = World.AtHome();
        var tom = World.NewAccount();
        var data = sara.Get<AllData>();
        Assert.True(sara.Wait(() => data.RequestFriend(new PlayerInfo { UserId = tom }, tom)).Success);
        // The block is not waited for, so Tom's request can reach the server while it is under
        // way. As Sara had asked him before, his asking would make them friends; the block has to
        // win.
        Host.Run(() => data.BlockPlayer(tom));
        World.Do(server => server.Get<Friendships>().Ask(server.Accounts[tom], server.Accounts[sara.UserId]));
        sara.Play(2);
        Assert.Equal(FriendStatus.Blocked, data.Friends.KnownStatusOf(tom));
    }

    [Fact]
    public void TwoWhoAskEachOtherAreFriendsAndAfterThePartingNothing()
    {
        var sara = World.AtHome();
        var tom = World.AtHome();
        var (saraId, tomId) = (sara.UserId, tom.UserId);
        Ask(sara, tomId);
        Ask(tom, saraId);
        World.Play(6);
        Assert.Equal(FriendStatus.Friend, sara.Wait(() => sara.Get<AllData>().GetFriendStatusOfUser(tomId)));
        foreach (var (game, otherId) in new[] { (sara, tomId), (tom, saraId) })
            Assert.Empty(game.Wait(() => game.Get<AllData>().GetFriendsRequestsList()).Select(asker => asker.UserId == otherId));

        static void Ask(Device game, string otherId)
        {
            var data = game.Get<AllData>();
            // Not waited for, so that the two requests can cross on their way. Waiting here would
            // test the same as the case where one asks after the other.
            Host.Run(() => data.RequestFriend(new PlayerInfo { UserId = otherId }, otherId));
        }
    }

    [Fact]
    public void WhoeverDeclinesAtOnceCanBeAskedAgain()
    {
        var sara = World.AtHome();
        var tom = World.NewClient();
        var data = sara.Get<AllData>();
        Host.Run(() => data.RequestFriend(new PlayerInfo { UserId = tom.UserId }, tom.UserId));
        // Plays just until the server has the request, so that the decline below can overtake what
        // the client still does for its own call. A late success must not leave the request marked
        // as sent.
        World.PlayUntil(() => World.Do(server => server.Get<Friendships>().HasAsked(sara.UserId, tom.UserId)), atMost: 3);
        tom.Http($"DELETE /v2/friend?ids={sara.UserId}");
        sara.Play(2);
        Assert.Equal(FriendStatus.None, sara.Wait(() => data.GetFriendStatusOfUser(tom.UserId)));
    }

    [Theory]
    [InlineData(19, 1)]
    [InlineData(20, 3)]
    public void PeopleFromMatchesAreSuggestedFirstFromTheTwentiethMatchOn(int gamesPlayed, int expected)
    {
        var sara = World.AtHome(me => me.Player.gamesPlayed = gamesPlayed);
        var blocked = World.NewAccount();
        string[] people = [.. Enumerable.Range(0, 4).Select(_ => World.NewAccount())];
        var data = sara.Get<AllData>();
        // The random answer offers persons 0 and 3 and the blocked player; the recent matches hold
        // persons 0 to 2, Sara and the blocked player. Person 0 was already asked, and Sara and
        // the blocked player may not be suggested, so matches leave 1 and 2 and the random answer
        // leaves 3.
        World.Script("custom_leaderboard_get_random", _ => new { random_players = new[] { people[0], blocked, people[3] }.Select(userId => new { userId, username = userId, metadata = new { } }) });
        sara.Wait(() => data.RequestFriend(new PlayerInfo { UserId = people[0] }, people[0]));
        sara.Wait(() => data.RecordRecentPlayedWithPlayersAsync([.. people[..3].Append(sara.UserId).Append(blocked).Select(id => new PlayerInfo { UserId = id })]));
        sara.Wait(() => data.Friends.BlockPlayer(blocked));

        // After a new start the recent players have to come from what was stored, not from the
        // memory of the running game.
        sara = sara.StartAgain().PlayUntilHome();
        // With 19 games people[^1..] is person 3 alone; with 20 people[^3..] is 1, 2, 3, those
        // from matches first.
        Assert.Equal(people[^expected..], sara.Wait(() => sara.Get<AllData>().GetSuggestList()).Select(person => person.UserId));
    }

    [Fact]
    public void TwoWhoAskEachOtherAreFriendsForBoth()
    {
        var sara = World.AtHome();
        var tom = World.AtHome();
        Assert.True(Ask(sara, tom.UserId));
        Assert.True(Ask(tom, sara.UserId));
        Assert.Equal(FriendStatus.Friend, tom.Wait(() => tom.Get<AllData>().GetFriendStatusOfUser(sara.UserId)));
        // Sara does nothing more herself. These seconds let the news of Tom's request reach her,
        // since OpenChat needs his card in her list.
        sara.Play(2);
        OpenChat(sara);
        Write(sara, "hello");
        tom.Play(1);
        Assert.True(tom.Get<AllData>().FriendHaveNewMessage);

        static bool Ask(Device game, string userId) => game.Wait(() => game.Get<AllData>().RequestFriend(new PlayerInfo { UserId = userId }, userId)).Success;
    }

    [Fact]
    public void SuggestionsThatComeLateTakeNoPressThatWasMeantForSend()
    {
        for (var stranger = 0; stranger < 5; stranger++)
            World.NewAccount();
        var sara = World.AtHome();
        // The slow line makes the suggestions arrive when the popup has long been open.
        sara.Line.Delay = 0.8;
        var popup = sara.Wait(() => ClientCoordinator.Instance!.OpenPopup<SearchPeoplePopup>())!;
        sara.Play(1.3);
        // The point is taken before the cards come, because they may then lie where Send was.
        var send = popup.Find<Button>("Send")!.ScreenRect.Center;
        sara.PlayUntil(() => popup.Find<SearchPeopleUserCard>() is not null, atMost: 5);
        sara.Play(0.2);
        sara.Press(send);
        sara.Play(3);
        Assert.Null(sara.Find<OthersProfilePopup>());
        // The same point is pressed again. The first press, 0.2 seconds after the cards came, must
        // open nothing; this one must open a profile, which shows that a card does lie there and
        // that the delay ends by itself.
        sara.Press(send);
        sara.Play(3);
        Assert.NotNull(sara.Find<OthersProfilePopup>());
    }
}
