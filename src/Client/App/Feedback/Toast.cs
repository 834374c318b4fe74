namespace Brelta.Client;

/// <summary>The short way to the toast, for a text that has a key: <c>Toast.Error("shop.purchase_failed")</c></summary>
public static class Toast
{
    const float UsualHold = 0.2f;

    /// <param name="hold">How long the line stays at least, in seconds, beyond the half that it always does.</param>
    public static void Plain(string key, float hold = UsualHold) => TextCautionNotif.instance?.Show(LocalizationManager.Get(key), hold);

    public static void Success(string key, float hold = UsualHold) => TextCautionNotif.instance?.ShowSuccess(LocalizationManager.Get(key), hold);

    public static void Error(string key, float hold = UsualHold) => TextCautionNotif.instance?.ShowError(LocalizationManager.Get(key), hold);

    /// <summary>For what the server has refused. When the player turns out to be banned, it says that in place of the key's text.</summary>
    /// <param name="key">Null says nothing to the others.</param>
    public static async Task BanOr(string? key, float hold = UsualHold)
    {
        var text = await ServiceLocator.Get<AllData>().FindBan() ?? (key is null ? null : LocalizationManager.Get(key));
        if (text is not null)
            TextCautionNotif.instance?.ShowError(text, hold);
    }

    /// <summary>The server's own words where it has any, else the text of the key.</summary>
    public static void Refused(string? error, string key) =>
        TextCautionNotif.instance?.ShowError(string.IsNullOrEmpty(error) ? LocalizationManager.Get(key) : error, UsualHold);
}
