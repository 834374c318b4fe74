/*
 * Checks a GameServer alone over HTTP: it answers a known path silently, reports an unknown one
 * and can't be reached once disposed.
 */
using System.Net;

namespace Brelta.Server.Tests;

public sealed class GameServerTests
{
    [Fact]
    public async Task ItAnswersWhatItKnowsAndReportsTheRest()
    {
        List<string> reports = [];
        using var client = new HttpClient();
        // Two servers run at the same time, so they must not need the same address.
        using var other = new GameServer(_ => { });
        using var server = new GameServer(reports.Add);
        client.BaseAddress = server.Address;
        Assert.Equal("{}", await client.GetStringAsync("healthcheck"));
        Assert.Empty(reports);

        Assert.Equal(HttpStatusCode.NotFound, (await client.PostAsync("v2/rpc/fly", null)).StatusCode);
        Assert.Equal(["Nobody answers POST /v2/rpc/fly."], reports);

        server.Dispose();
        await Assert.ThrowsAsync<HttpRequestException>(() => client.GetStringAsync("healthcheck"));
    }
}
