namespace Brelta.Engine;

public abstract partial class Host
{
    /// <summary>Where this player's files lie. Each profile, and each test, has a folder of its own.</summary>
    public abstract string DataFolder { get; }

    /// <summary>What the window is called.</summary>
    public virtual string Title { get; set; } = "";

    /// <summary>Whether keys go to the window. Another program's may lie in front of it, or beside it.</summary>
    public virtual bool HasFocus => true;

    /// <summary>Gives the window the picture by which the system shows it in its lists.</summary>
    public virtual void UseIcon(Picture picture) { }

    public virtual string Clipboard { get; set; } = "";

    /// <summary>Brings up what is needed to type: input methods, and a keyboard on the screen where there is no other.</summary>
    /// <param name="field">Where the text appears on the canvas, so that nothing covers it.</param>
    public virtual void StartTyping(Rect field) { }

    public virtual void StopTyping() { }

    /// <summary>
    /// Shows a page in the system's browser. Addresses may come from a server, and the system would open files and start
    /// programs just as willingly, so anything but a whole http or https address is refused.
    /// </summary>
    public void OpenUrl(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps))
            Browse(uri);
        else
            Log.Warning("OpenUrl", $"Only http and https addresses are opened, not \"{address}\".");
    }

    protected abstract void Browse(Uri address);
}
