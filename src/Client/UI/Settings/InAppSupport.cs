namespace Brelta.Client;

/// <summary>Opens the page on which players get help.</summary>
public sealed class InAppSupport : Button
{
    string address = StackwellRuntime.Config?.SupportUrl ?? "";

    public InAppSupport() : base("settings.support", Tone.Gold, "headphone", ButtonSize.Small) => Pressed = OpenSupportChat;

    public bool HasPage => address != "";

    public void OpenSupportChat() => Host.OpenUrl(address);

    /// <summary>The server may name another page than the one that the game came with.</summary>
    public void UpdateURL(string newAddress) => address = newAddress;
}
