namespace Brelta.Client;

/// <summary>A red line inside a form that says what is wrong, shakes its head and fades. It keeps its room while it is not seen.</summary>
public sealed class NotifMessage : Stack
{
    static readonly Color red = Color.Parse("#FF0000");

    public readonly TextPrefab text = new(fontSize: Look.Small)
    {
        Alpha = 0,
        Weight = Weight.Bold,
        Align = TextAlign.Center,
        Wrap = true,
        MaxLines = 2,
        MinFontSize = Look.Tiny,
    };

    public NotifMessage()
    {
        Height = 90;
        Add(text);
    }

    public void ShowError(string? errTxt)
    {
        text.SetText(LocalizationManager.ToUserFacingError(errTxt, "error.server_rejected"));
        Host.Tweens.Kill(text);
        text.Color = red;
        text.Offset = default;
        text.Alpha = 0;
        text.FadeTo(1, 0.1);
        HapticManager.Haptic(HapticKind.Failure);
        text.Shake(new(10, 0), 0.9).Then(() => text.FadeTo(0, 0.5));
    }
}
