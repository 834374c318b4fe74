namespace Brelta.Engine;

public abstract partial class Host
{
    public Reminders Reminders => Own<Reminders>();

    protected internal virtual bool MayNotify() => true;

    /// <summary>Gives the system's number for it; null where the system shows no notifications.</summary>
    protected internal abstract uint? ShowNotification(string title, string text);

    protected internal virtual void RemoveNotification(uint number) { }

    /// <summary>Has the system point to the window, until the player turns to it.</summary>
    public virtual void AskForAttention() { }
}
