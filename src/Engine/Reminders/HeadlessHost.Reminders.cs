namespace Brelta.Engine;

public partial class HeadlessHost
{
    /// <summary>False plays a system that has no notifications.</summary>
    public bool ShowsNotifications { get; set; } = true;

    /// <summary>The titles of those that were shown.</summary>
    public List<string> Notified { get; } = [];

    /// <summary>How often the window has asked for attention.</summary>
    public int CallsForAttention { get; private set; }

    public override void AskForAttention() => CallsForAttention++;

    protected internal override uint? ShowNotification(string title, string text)
    {
        if (!ShowsNotifications)
            return null;
        Notified.Add(title);
        return (uint)Notified.Count;
    }
}
