namespace Brelta.Client;

/// <summary>Something that waits in the inbox, and on the server until it is deleted.</summary>
public abstract class InboxItem
{
    public string? notifId;
}
