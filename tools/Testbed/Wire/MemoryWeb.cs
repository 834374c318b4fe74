using System.Net;

namespace Brelta.Testbed;

/// <summary>The web as a game in the world sees it: there is the server, and nothing else.</summary>
sealed class MemoryWeb(World world) : HttpMessageHandler
{
    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        if (request.RequestUri!.Authority != World.Address.Authority || world.ServerOrNull is not { } server)
            throw new HttpRequestException($"{request.RequestUri.Authority} can't be reached.");
        var answer = server.Answer(new WebCall(request.Method.Method, request.RequestUri, null, []));
        return Task.FromResult(new HttpResponseMessage((HttpStatusCode)answer.Status) { Content = new ByteArrayContent(answer.Body) });
    }
}
