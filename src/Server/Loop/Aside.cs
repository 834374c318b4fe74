namespace Brelta.Server;

/// <summary>A route gives this when something takes too long for the loop, such as the hash of a password.</summary>
/// <param name="Work">Runs on another thread, so it touches nothing of the server.</param>
/// <param name="Then">Goes on with the request, as a transaction of its own. What the route knew before may have changed.</param>
public sealed record Aside(Action Work, Func<object?> Then) : WebStep;
