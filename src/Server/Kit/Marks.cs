namespace Brelta.Server;

/// <summary>
/// Marks a method of a <see cref="Feature"/> that answers something. It takes a <see cref="Request"/> or nothing, and gives
/// nothing, a finished JSON text, or any object to be written as JSON.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class HandlerAttribute : Attribute;

/// <summary>A remote call, over the socket or HTTP. Giving nothing answers <c>{"success":true}</c>.</summary>
/// <param name="key">With <paramref name="value"/>: only when the payload holds this text, so that features can share a call.</param>
public sealed class CallAttribute(string id, string? key = null, string? value = null) : HandlerAttribute
{
    public string Id => id;

    public string? Key => key;

    public string? Value => value;
}

/// <summary>An HTTP request, such as <c>"POST /v2/group/{id}/join"</c>. Giving nothing answers <c>{}</c>.</summary>
public sealed class RouteAttribute(string line, Access access = Access.Player) : HandlerAttribute
{
    public string Line => line;

    public Access Access => access;

    /// <summary>As a JSON object; anything else is refused.</summary>
    public bool ReadsBody { get; set; } = true;
}

/// <summary>A kind of frame on the socket. What the method gives becomes the answering frame: <c>new { channel = … }</c>.</summary>
/// <param name="keys">All that the message may hold; any other closes the socket.</param>
public sealed class MessageAttribute(string kind, params string[] keys) : HandlerAttribute
{
    public string Kind => kind;

    public string[] Keys => keys;
}

/// <summary>Listens to the events of the type that the method takes.</summary>
public sealed class OnAttribute : HandlerAttribute;

public enum Access { Player, ServerKey, Anybody }
