using System.Text.Json;

namespace Brelta.Server;

/// <summary>A call's payload, a message or an HTTP request's body, and who sent it.</summary>
public sealed class Request(GameServer server, string? userId, JsonElement json, WebCall http) : Fields(json)
{
    /// <summary>The token's user, whatever the payload says.</summary>
    public string UserId => userId ?? throw new InvalidOperationException("This route needs no login, so it has no caller.");

    public Account Account => server.Accounts[UserId];

    /// <summary>The socket from which the message came.</summary>
    public PlayerSocket Socket => SocketOrNull ?? throw new InvalidOperationException("This request came over HTTP.");

    /// <summary>The socket from which a remote call came; null when it came over HTTP.</summary>
    public PlayerSocket? SocketOrNull { get; init; }

    /// <summary>The HTTP request that it is, or the one that opened its socket.</summary>
    internal WebCall Http => http;

    internal Dictionary<string, string>? PathParts { get; init; }

    /// <summary>What stands for <c>{name}</c> in the route.</summary>
    public string Part(string name) => PathParts![name];

    public string? Query(string name) => Queries(name).FirstOrDefault().OrNull();

    public IReadOnlyList<string> Queries(string name) => http.Query.GetValues(name) ?? [];

    public bool QueryFlag(string name, bool otherwise) =>
        Query(name) is not { } text ? otherwise
        : bool.TryParse(text, out var flag) ? flag
        : throw ApiError.Invalid($"Invalid value for {name}.");

    /// <summary>How many entries a list is asked for.</summary>
    public int Limit(int max = 100, int otherwise = 1) => Query("limit") is not { } text ? otherwise
        : int.TryParse(text, out var limit) && limit >= 1 && limit <= max ? limit
        : throw ApiError.Invalid($"Invalid limit - limit must be between 1 and {max}.");

    /// <summary>
    /// Where this caller finds one of the <see cref="WebFiles"/>. Anything else stays as it is: an address of the operator's, or a
    /// slip, which costs only that picture.
    /// </summary>
    public string WebAddress(string file) => WebFiles.Has(file) ? $"{http.Origin}/web/{file}" : file;
}
