namespace Brelta.Client;

/// <summary>Whether a text message has left, and else why not.</summary>
[Spare]
public readonly record struct KavenegarSendOutcome(bool Success, string? ErrorMessage)
{
    public static KavenegarSendOutcome Ok() => new(true, null);

    public static KavenegarSendOutcome Fail(string? message) =>
        new(false, string.IsNullOrEmpty(message) ? LocalizationManager.Get("sms.unknown_error") : message);
}
