/*
 * Unpacks remote calls from a socket message or an HTTP request, runs both through Server.Call and
 * wraps the reply, and also answers a health check.
 */
using System.Text.Json;

namespace Brelta.Server;

/// <summary>The two ways by which a remote call comes in.</summary>
sealed class RemoteCalls : Feature
{
    [Message("rpc", "id", "payload", "http_key")]
    object OverSocket(Request request)
    {
        var id = request.Text("id");
        return new { rpc = new { id, payload = Server.Call(id, request.TextOrNull("payload") ?? "", request).OrNull() } };
    }

    [Route("GET /v2/rpc/{id}", ReadsBody = false)]
    [Route("POST /v2/rpc/{id}", ReadsBody = false)]
    object OverHttp(Request request)
    {
        var body = request.Http.Body;
        // The payload is text within a JSON string, so a bare JSON object is refused; an empty
        // body counts as an empty payload.
        var payload = body.Length == 0 ? ""
            : Fields.TryParse(body) is { ValueKind: JsonValueKind.String } text ? text.GetString()!
            : throw ApiError.Invalid("The body must be a JSON string.");
        return new { payload = Server.Call(request.Part("id"), payload, request) };
    }

    [Route("GET /healthcheck", Access.Anybody)]
    static void Healthcheck() { }
}
