using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The toast: a line that rises into view, stays until it can have been noticed and read, and fades. A new one takes the place of the old.
/// <code>TextCautionNotif.instance?.ShowSuccess(LocalizationManager.Get("user_id.copied"));</code>
/// </summary>
public sealed class TextCautionNotif : Node
{
    const float Rise = 50;
    const double FadeInSeconds = 0.3;

    /// <summary>The player looks elsewhere when it comes.</summary>
    const double SecondsToNotice = 1;

    readonly NoticeLine line;
    NoticeKind kind = NoticeKind.Plain;

    public TextCautionNotif()
    {
        Place = Place.Anchored(0.5f, 0.3f, 0, 0);
        line = Add(new NoticeLine());
    }

    public static TextCautionNotif? instance => Single<TextCautionNotif>.Current;

    /// <summary>The line is seen now, and tells of no success.</summary>
    public bool HasBadNews => line.Active && kind != NoticeKind.Success;

    protected override void OnCreated() => Single<TextCautionNotif>.Replace(this);

    /// <param name="text">A text for players, or an error text of the server, which is made readable.</param>
    /// <param name="delayfactor">How long the line stays at least, in seconds, beyond the half that it always does.</param>
    public void Show(string text, float delayfactor = 0.2f)
    {
        kind = NoticeKind.Plain;
        ShowText(LocalizationManager.ToUserFacingError(text, "error.server_rejected"), delayfactor);
    }

    public void ShowSuccess(string text, float delayfactor = 0.2f)
    {
        kind = NoticeKind.Success;
        ShowText(text, delayfactor);
    }

    public void ShowError(string text, float delayfactor = 0.2f)
    {
        kind = NoticeKind.Error;
        HapticManager.Haptic(HapticKind.Failure);
        ShowText(LocalizationManager.ToUserFacingError(text, "error.server_rejected"), delayfactor);
    }

    /// <summary>Shows a text in the look of the last one.</summary>
    public void ShowText(string text, float delayfactor = 0.2f)
    {
        line.Prepare(text, kind);
        if (string.IsNullOrWhiteSpace(text))
        {
            // Servers also refuse without a word. Then there is nothing to show.
            line.Active = false;
            return;
        }

        var stay = Math.Max(delayfactor + 0.5, FadeInSeconds + SecondsToNotice + line.SecondsToRead);
        line.FadeTo(1, FadeInSeconds).OnRealTime();
        line.MoveBy(new Vector2(0, -Rise), 0.5).OnRealTime();
        line.FadeTo(0, 0.25).OnRealTime().After(stay).Then(() => line.Active = false);
    }
}
