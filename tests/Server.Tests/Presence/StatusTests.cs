/*
 * Checks what a follower is told about the sockets of another account, and how many sockets one
 * account may keep. Changes reach the follower as presence events, which Heard takes off the list
 * and shortens to text, so each call covers the time since the one before.
 */
namespace Brelta.Server.Tests;

public sealed class StatusTests
{
    [Fact]
    public void AFollowerHearsEveryChangeOfEverySocket()
    {
        using var world = new World();
        var follower = world.NewClient();
        var sara = new BareClient(world, "sara").LogIn();
        var second = new BareClient(world, "sara").LogIn();
        Assert.Equal(["+"], Heard(follower));
        // An empty status object: the account exists, but has no visible socket yet.
        Assert.Equal("{}", follower.Ask("status_follow", new { user_ids = new[] { sara.UserId } })["status"]!.ToJsonString());
        Assert.Equal("""{"code":3,"message":"Invalid user identifier"}""", follower.Ask("status_follow", """{"user_ids":["bot_1"]}""")["error"]!.ToJsonString());

        // Connected without appearing online. The status of 129 characters is refused, and the
        // refusal must not make the player visible either.
        sara.Connect(appearOnline: false);
        Assert.NotNull(sara.Ask("status_update", new { status = new string('x', 129) })["error"]);
        Assert.False(IsOnline());
        world.Wait(() => sara.Socket.UpdateStatusAsync("online"));
        world.Wait(() => sara.Socket.UpdateStatusAsync("online"));
        second.Connect();
        Assert.Equal(2, world.Wait(() => follower.Socket.FollowUsersAsync([sara.UserId])).Presences.Count());
        sara.Line.Cut();
        Assert.True(IsOnline());
        world.Wait(() => second.Socket.UpdateStatusAsync(null));
        Assert.False(IsOnline());
        // In order: the first status, the same status again as a join with a leave, the second
        // socket with an empty status, the cut of the first socket, and the second one hiding
        // itself. Between the last two the account still counts as online.
        Assert.Equal(["+online", "+online -online", "+", "-online", "-"], Heard(follower));

        world.Wait(() => follower.Socket.UnfollowUsersAsync([sara.UserId]));
        world.Wait(() => second.Socket.UpdateStatusAsync("ingame"));
        Assert.Empty(Heard(follower));

        // The online field is missing for somebody who is offline, so its presence is tested and
        // not its value.
        bool IsOnline() => follower.Http($"GET /v2/user?ids={sara.UserId}")["users"]![0]!["online"] is not null;
    }

    [Fact]
    public void TheOldestOfTooManySocketsCloses()
    {
        using var world = new World();
        var follower = world.NewClient();
        BareClient[] lines = [.. Enumerable.Range(0, 9).Select(_ => new BareClient(world, "sara").LogIn().Connect())];
        // Nine sockets of one account leave eight. The first to connect is closed, and the next
        // ones stay.
        Assert.Equal(8, follower.Ask("status_follow", new { user_ids = new[] { lines[0].UserId } })["status"]!["presences"]!.AsArray().Count);
        Assert.Equal([false, true, true], new[] { lines[0], lines[1], lines[^1] }.Select(line => line.Socket.IsConnected));
    }

    /// <summary>
    /// Gives one text per event, with + for joins and - for leaves, followed by the status of the
    /// first presence on that side. An empty status leaves the bare sign.
    /// </summary>
    static IEnumerable<string> Heard(BareClient client) => client.Take("status_presence_event").Select(change =>
        string.Join(' ', change.AsObject().Select(side => $"{(side.Key == "joins" ? '+' : '-')}{side.Value![0]!["status"]}")));
}
