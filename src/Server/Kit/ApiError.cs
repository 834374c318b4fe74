namespace Brelta.Server;

/// <summary>The protocol says no: nothing of the request is kept, and the client gets an error with this text.</summary>
public sealed class ApiError(int status, int code, string message) : Exception(message)
{
    const int FunctionNotFound = 6, FunctionFailed = 7;

    object? detail;
    int? socketCode;

    /// <summary>The socket has its own numbers; only 3 means the same on both ways.</summary>
    internal int SocketCode => socketCode ?? code;

    public static ApiError Invalid(string message) => new(400, 3, message);

    public static ApiError Unauthenticated(string message) => new(401, 16, message);

    public static ApiError NotFound(string message) => new(404, 5, message);

    public static ApiError InUse(string message) => new(409, 6, message);

    public static ApiError Internal(string message = "Internal server error.") => new(500, 13, message);

    /// <param name="code">0 is left out of the frame.</param>
    public static ApiError OnSocket(int code, string message) => new(400, code, message);

    internal static ApiError UnknownCall() => new(404, 5, "RPC function not found") { socketCode = FunctionNotFound, detail = "RPC function not found" };

    internal ApiError InCall() => new(status, code, Message) { socketCode = FunctionFailed, detail = new { } };

    internal WebAnswer ToAnswer() => WebAnswer.OfJson(new { code, error = detail, message = Message }, status);
}
