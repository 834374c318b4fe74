namespace Brelta.Client;

/// <summary>A profile as the operator's admins would see it. Nothing opens it, and its button has no action.</summary>
[Spare]
public sealed class OthersProfilePopup_AdminView : OthersProfilePopup
{
    public readonly Button kickButton = new("profile.kick", Tone.Red, size: ButtonSize.Small);

    public OthersProfilePopup_AdminView() => footer.Insert(0, kickButton);
}
