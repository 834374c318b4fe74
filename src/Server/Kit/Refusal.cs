namespace Brelta.Server;

/// <summary>The game says no: nothing of the request is kept, and a call answers <c>{"success":false,"error":…}</c>.</summary>
/// <param name="more">Further keys of the answer.</param>
public sealed class Refusal(string error, object? more = null) : Exception(error)
{
    public const string InvalidRequest = "INVALID_REQUEST";
    public const string InsufficientBalance = "INSUFFICIENT_BALANCE";
    public const string InsufficientTicket = "INSUFFICIENT_TICKET";

    internal string ToReply()
    {
        var reply = more is null ? [] : ServerJson.Tree(more);
        reply.TryAdd("success", false);
        reply.TryAdd("error", Message);
        return ServerJson.Write(reply);
    }
}
