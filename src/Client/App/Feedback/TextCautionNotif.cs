using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The toast: a line that rises into view, stays for a moment and fades. A new one takes the place of the old.
/// <code>TextCautionNotif.instance?.ShowSuccess(LocalizationManager.Get("user_id.copied"));</code>
/// </summary>
public sealed class TextCautionNotif : Node
{
    const float Rise = 50;

    static readonly Color plain = Color.White;
    static readonly Color success = Color.Parse("#6BE39A");
    static readonly Color error = Color.Parse("#FF8A8B");

    readonly NoticeLine line;
    Color color = plain;

    public TextCautionNotif()
    {
        Place = Place.Anchored(0.5f, 0.3f, 0, 0);
        line = Add(new NoticeLine());
    }

    public static TextCautionNotif? instance => Single<TextCautionNotif>.Current;

    protected override void OnCreated() => Single<TextCautionNotif>.Replace(this);

    /// <param name="text">A text for players, or an error text of the server, which is made readable.</param>
    /// <param name="delayfactor">How long the line stays, in seconds, beyond the half that it always does.</param>
    public void Show(string text, float delayfactor = 0.2f)
    {
        color = plain;
        ShowText(LocalizationManager.ToUserFacingError(text, "error.server_rejected"), delayfactor);
    }

    public void ShowSuccess(string text, float delayfactor = 0.2f)
    {
        color = success;
        ShowText(text, delayfactor);
    }

    public void ShowError(string text, float delayfactor = 0.2f)
    {
        color = error;
        HapticManager.Haptic(HapticKind.Failure);
        ShowText(LocalizationManager.ToUserFacingError(text, "error.server_rejected"), delayfactor);
    }

    /// <summary>Shows a text in the colour of the last one.</summary>
    public void ShowText(string text, float delayfactor = 0.2f)
    {
        line.Prepare(text, color);
        line.FadeTo(1, 0.3);
        line.MoveBy(new Vector2(0, -Rise), 0.5);
        line.FadeTo(0, 0.25).After(delayfactor + 0.5).Then(() => line.Active = false);
    }
}
