/*
 * Keeps the acceptance of the rules as a number in the preferences. LoadPrivacy opens the panel
 * only while that number is 0, and the accept button stores 1 and closes it. The text comes
 * separately, through SetTest.
 */
namespace Brelta.Client;

/// <summary>Shows the rules until the player of this device has accepted them.</summary>
[Spare]
public sealed class PrivacyPanel : UIPanel
{
    public const string PrivacyPlayerPrefKey = PrivacyPopup.AcceptedKey;

    readonly Button acceptButton = new("settings.accept_rules", Tone.Green);
    readonly TextPrefab description = new();
    readonly LongText content;

    public PrivacyPanel()
    {
        content = new LongText(description);
        panel = Add(new PopupFrame(new Sheet("settings.rules", Look.Blue, "scroll") { Width = 960, Children = [content, acceptButton] }) { Active = false });
    }

    /// <summary>Whether it was ever answered here.</summary>
    public static bool HasVisitedPrivacy => Preferences.Current.Has(PrivacyPlayerPrefKey);

    public void LoadPrivacy()
    {
        // Set before the early return, so the button is also wired when the rules were accepted
        // long ago.
        acceptButton.Pressed = OnAcceptClicked;
        // Goes by the value, whereas HasVisitedPrivacy asks only for the key: a stored 0 counts as
        // visited but still opens the panel.
        if (Preferences.Current.GetInt(PrivacyPlayerPrefKey) != 0)
            return;
        Open();
        content.JumpTo(0);
    }

    public void SetTest(string text) => description.SetText(text);

    public void OnAcceptClicked()
    {
        Preferences.Current.Set(PrivacyPlayerPrefKey, 1);
        Close();
    }
}
