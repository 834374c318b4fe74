using System.Numerics;

namespace Brelta.Client;

/// <summary>The red line that says why something did not work. It shakes, sounds and is felt.</summary>
public sealed class ErrorHandler : Node
{
    public double fadeDuration = 0.5;

    /// <summary>How long the line stays at least between its fades.</summary>
    public double displayDuration = 2;

    public bool enableShake = true;
    public Color errorColor = NoticeKind.Error.Color;
    public Color messageColor = NoticeKind.Success.Color;

    readonly NoticeLine errorText;

    public ErrorHandler()
    {
        Place = Place.Anchored(0.5f, 0.3f, 0, 0);
        errorText = Add(new NoticeLine());
    }

    public static ErrorHandler? Instance => Single<ErrorHandler>.Current;

    protected override void OnCreated()
    {
        var before = Instance;
        Single<ErrorHandler>.Replace(this);
        before?.Destroy();
    }

    public void TypeError(string text)
    {
        var readable = LocalizationManager.ToUserFacingError(text, "error.server_rejected");
        if (string.IsNullOrWhiteSpace(readable))
            return;
        Type(readable, NoticeKind.Error with { Color = errorColor });
        HapticManager.Haptic(HapticKind.Failure);
        AudioManager.Play("Error");
    }

    /// <summary>Shows the line in green, for good news.</summary>
    [Spare]
    public void Typemessage(string text) => Type(text, NoticeKind.Success with { Color = messageColor });

    void Type(string text, NoticeKind kind)
    {
        errorText.Prepare(text, kind);
        // In real time: the player reads why something failed in a frozen game too.
        errorText.FadeTo(1, fadeDuration).OnRealTime().Then(() =>
            errorText.FadeTo(0, fadeDuration).OnRealTime().After(Math.Max(displayDuration, errorText.SecondsToRead)).Then(() => errorText.Active = false));
        if (enableShake)
            errorText.Shake(new Vector2(10), 0.5).OnRealTime();
    }
}
