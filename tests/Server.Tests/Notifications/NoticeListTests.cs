/*
 * Checks the list of stored notices as a client sees it over HTTP. One notice is stored and one
 * only pushed; the test then pages with the cursor of the first answer, deletes as a stranger and
 * as the owner, and reads on with the same cursor.
 */
using Nakama;

namespace Brelta.Server.Tests;

public sealed class NoticeListTests
{
    [Fact]
    public void StoredNoticesAreListedOldestFirstAndOnlyTheirOwnerDeletesThem()
    {
        using var world = new World();
        var sara = world.NewClient();
        var tom = world.NewClient();
        var first = world.Do(server => server.Notices.Send(sara.UserId, 1002, "first", new { n = 1, e = 1 }));
        world.Do(server => server.Notices.Send(sara.UserId, 113, "only pushed", senderId: tom.UserId));
        // A push without a sender carries the empty Guid, whereas the list below leaves the sender
        // out.
        Assert.Equal([($"{Guid.Empty}", true), (tom.UserId, null)], sara.TakeNotices().Select(notice => ((string?)notice["sender_id"], (bool?)notice["persistent"])));

        var page = sara.Http("GET /v2/notification?limit=50");
        var listed = Assert.Single(page["notifications"]!.AsArray())!;
        Assert.Equal("""{"e": 1, "n": 1}""", (string?)listed["content"]);
        Assert.Null(listed["sender_id"]);
        var next = $"GET /v2/notification?limit=1&cacheable_cursor={page["cacheable_cursor"]}";
        // With nothing newer, the answer is just the cursor that was sent.
        Assert.Equal($$"""{"cacheable_cursor":"{{page["cacheable_cursor"]}}"}""", sara.Http(next).ToJsonString());

        tom.Http($"DELETE /v2/notification?ids={first}");
        Assert.Single(world.Do(server => server.Notices.Of(sara.UserId)));
        sara.Http($"DELETE /v2/notification?ids={first}");
        world.Do(server => new[] { server.Notices.Send(sara.UserId, 1002, "second"), server.Notices.Send(sara.UserId, 1002, "third") });
        // The cursor still works after the notice it stands behind has been deleted, and a limit
        // of 1 gives the older of the two new ones.
        Assert.Equal("second", (string?)Assert.Single(sara.Http(next)["notifications"]!.AsArray())!["subject"]);
        Assert.Equal(2, world.Do(server => server.Notices.Of(sara.UserId)).Count);
        Assert.Equal(500, Assert.Throws<ApiResponseException>(() => sara.Http("GET /v2/notification?cacheable_cursor=rubbish")).StatusCode);
    }
}
