namespace Brelta.Server;

/// <summary>A call that comes later, as a transaction of its own. Setting and cancelling it count only with their transaction.</summary>
public sealed class ServerTimer(GameServer server, DateTimeOffset due, Action call)
{
    public DateTimeOffset Due => due;

    public bool IsPending { get; private set; } = true;

    internal Action Call => call;

    public void Cancel()
    {
        if (!IsPending)
            return;
        IsPending = false;
        server.OnRollback(() => IsPending = true);
    }
}
