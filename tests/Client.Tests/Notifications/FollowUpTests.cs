/*
 * Checks that a game catches up with what other players do, even when answers are lost, come late
 * or arrive during a match. Bare clients or direct server calls do the deeds, and the game has to
 * learn of them by its own questions. The recorded traffic serves twice: to find out which
 * questions a deed sets off, so that each can be spoiled in turn, and to count that none is asked
 * too often.
 */
using System.Text.Json.Nodes;
using Brelta.Server;

namespace Brelta.Client.Tests.Notifications;

/// <summary>The server only tells that others have done something, and the game asks for the rest.</summary>
public sealed class FollowUpTests : FriendsFixture
{
    readonly Device game;

    public FollowUpTests() => game = World.AtHome();

    AllData Data => game.Get<AllData>();

    void Befriend(BareClient other) => World.Do(server => server.Get<Friendships>().Join(other.UserId, game.UserId));

    void Ask(string askerId, string otherId) => World.Do(server => server.Get<Friendships>().Ask(server.Accounts[askerId], server.Accounts[otherId]));

    /// <summary>
    /// Both steps happen without any time played in between by this method, so the game may hear of
    /// a request that no longer exists.
    /// </summary>
    void AskAndWithdraw(BareClient other)
    {
        Ask(other.UserId, game.UserId);
        Part(other);
    }

    void DeclineAndAsk(BareClient other)
    {
        Part(other);
        Ask(other.UserId, game.UserId);
    }

    /// <summary>
    /// The one call ends a friendship, withdraws an own request or declines that of the game's
    /// player, depending on what stands between the two.
    /// </summary>
    void Part(BareClient other) => other.Http($"DELETE /v2/friend?ids={game.UserId}");

    int RequestsOf(string id) => game.Wait(Data.GetFriendsRequestsList).Count(asker => asker.UserId == id);

    /// <summary>
    /// The player is seated on the server directly, not through the game, which has to reread its
    /// group to know of it.
    /// </summary>
    void TakeIntoClan(BareClient leader) => World.Do(server =>
    {
        var clans = server.Get<Clans>();
        clans.Seat(clans.Found(server.Accounts[leader.UserId], new Clan { name = leader.Name }), server.Accounts[game.UserId]);
    });

    /// <summary>
    /// The channel must be joined before a message can be sent into it. The last call is separate
    /// and has the server save the message for the friend.
    /// </summary>
    void Write(BareClient friend)
    {
        friend.Ask("channel_join", new { target = game.UserId, type = 2 });
        var content = ServerJson.Write(new { Content = "hello", SenderId = friend.UserId });
        friend.Ask("channel_message_send", new { channel_id = ChatChannel.Between(friend.UserId, game.UserId).Id, content });
        friend.Call("save_channel_message", new { friendId = game.UserId, message = "hello" });
    }

    [Fact]
    public void WhateverAnswerIsLostTheGameSoonKnowsWhatSomebodyHasDone()
    {
        (Action<BareClient> Prepare, Action<BareClient> Do, Func<string, bool> IsKnown)[] deeds =
        [
            (_ => { }, other => Ask(other.UserId, game.UserId), id => RequestsOf(id) == 1 && Data.HaveNotification),
            (_ => { }, AskAndWithdraw, id => RequestsOf(id) == 0),
            (other => Ask(game.UserId, other.UserId), other => Ask(other.UserId, game.UserId), id => Data.Friends.FriendOf(id) is not null),
            (other => Ask(game.UserId, other.UserId), DeclineAndAsk, id => RequestsOf(id) == 1),
            (Befriend, Part, id => Data.Friends.FriendOf(id) is null),
            (Befriend, Write, id => Data.Friends.FriendOf(id) is { haveNewMessage: true, lastMessage: "hello" }),
            (TakeIntoClan, leader => leader.Http($"POST /v2/group/{Data.GetCurrentGroup!.Id}/kick?user_ids={game.UserId}"), _ => Data.GetCurrentGroup is null),
        ];
        foreach (var (prepare, act, isKnown) in deeds)
        {
            // The first run is undisturbed and yields the names of the questions the game asked.
            // The second has old lists on their way, and then each question loses its answer in a
            // run of its own: three questions make five runs for a deed.
            var questions = Try(() => { });
            Try(HaveListsUnderWay);
            Assert.All(questions, question => Try(() => game.Line.LoseAnswerTo(question)));

            HashSet<string> Try(Action spoil)
            {
                // A new client for every run keeps the traces of earlier runs from passing for
                // knowledge of this one.
                var other = World.NewClient();
                prepare(other);
                // The lists are brought up to date before anything is spoiled, so the lost answer
                // hits the follow-up and not this preparation.
                game.Wait(Data.FetchFriends);
                game.Wait(Data.RereadGroup);
                game.Wait(Data.Clans.EnsureGroupChatChannelReady);
                spoil();
                var before = World.Traffic.Count;
                act(other);
                World.Play(16);
                Assert.True(isKnown(other.UserId));
                // Only what this game sent after the deed counts; frames that are no remote call
                // have no name and drop out.
                return [.. World.Traffic[before..].Where(packet => packet.ToServer && packet.Line == game.Name).Select(NameOf).OfType<string>()];
            }
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void NothingIsAskedTwice()
    {
        var other = World.NewClient();
        World.Traffic.Clear();
        Ask(other.UserId, game.UserId);
        game.Play(3);
        Assert.Single(game.Line.Sent("GET /v2/user"));
        Part(other);
        game.Play(3);
        // The traffic is cleared again so that the single question below belongs to the reading
        // asked for here, not to the request and its withdrawal.
        World.Traffic.Clear();
        Data.FollowUps.ReadSoon();
        game.Play(6);
        Assert.Single(game.Line.Sent("get_blocked_players"));
    }

    [Fact]
    public void InAMatchItLearnsOfThatWhenThePlayerIsHome()
    {
        var asker = World.NewAccount();
        game.Wait(() => game.Scenes.Load(ClientCoordinator.GameSceneName));
        // The count is taken once the match scene is loaded and must stand still for a minute of
        // play, though a request has come in. Only the way home may set off the reading that finds
        // the asker.
        var before = game.Line.Sent("/v2/friend").Count;
        game.Line.LoseAnswerTo("/v2/user");
        Ask(asker, game.UserId);
        game.Play(60);
        Assert.Equal(before, game.Line.Sent("/v2/friend").Count);
        game.Wait(() => game.Scenes.Load(ClientCoordinator.HomeSceneName));
        game.Play(5);
        Assert.Equal(asker, Assert.Single(game.Wait(Data.GetFriendsRequestsList)).UserId);
    }

    [Fact]
    public void AnOpenProfileFollowsWhatItsPlayerDoes()
    {
        var other = World.NewClient();
        var id = other.UserId;
        (Action Do, Func<OthersProfilePopup, Button> Fitting)[] deeds =
        [
            (() => Assert.True(game.Wait(async () => await Data.RequestFriend((await Data.GetPlayerInfo(id))!, id)).Success), profile => profile.waitingForFriendApproval),
            (() => Ask(id, game.UserId), profile => profile.removeFriend),
            (() => Part(other), profile => profile.friendRequest),
            (() => Ask(id, game.UserId), profile => profile.friendRequestedMe),
            (() => Part(other), profile => profile.friendRequest),
        ];
        game.Wait(async () => await OthersProfilePopup.Show((await Data.GetPlayerInfo(id))!));
        game.Play(1);
        var profile = game.Find<OthersProfilePopup>()!;
        Button[] all = [profile.friendRequest, profile.friendRequestedMe, profile.waitingForFriendApproval, profile.removeFriend, profile.unblockPlayer];
        foreach (var (act, fitting) in deeds)
        {
            List<Button> shown = [Shown()];
            act();
            // The button is noted in each of 120 frames, two seconds in all. The distinct ones
            // must be just the old and the fitting button, in that order, so a third one flashing
            // up in between fails the test.
            for (var frame = 0; frame < 120; frame++, game.Play(1 / 60.0))
                shown.Add(Shown());
            Assert.Equal([shown[0], fitting(profile)], shown.Distinct());
        }

        Button Shown() => Assert.Single(all, button => button.Active);
    }

    /// <summary>What the server has written by now arrives in three seconds.</summary>
    void HaveListsUnderWay()
    {
        game.TakeThread();
        Host.Run(Data.FetchFriends);
        Host.Run(Data.RereadGroup);
        // The delay is raised for a single frame, in which the questions go out, and then set
        // back. Later answers can thus overtake these, and the game gets old lists after newer
        // ones.
        game.Line.Delay = 3;
        World.Play(1 / 60.0);
        game.Line.Delay = MemoryLine.UsualDelay;
    }

    /// <summary>
    /// A head such as "GET /v2/friend?limit=1" gives "/v2/friend". A packet without a head is read
    /// as a socket frame and gives the id of its remote call, or null if it has none.
    /// </summary>
    static string? NameOf(Packet question) => question.Head is { } head ? head.Split(' ', '?')[1] : (string?)JsonNode.Parse(question.Text)!["rpc"]?["id"];
}
