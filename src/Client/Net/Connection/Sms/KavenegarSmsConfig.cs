namespace Brelta.Client;

/// <summary>The operator's account at the SMS service: <c>content/Stackwell/KavenegarSmsConfig.json</c>, which no player gets.</summary>
[Spare]
public sealed class KavenegarSmsConfig
{
    /// <summary>Where a message is posted to. The key takes the place of <c>{apiKey}</c> in it.</summary>
    public string address { get; set; } = "";

    public string apiKey { get; set; } = "";

    public string senderLine { get; set; } = "";

    /// <summary>Null on a player's device.</summary>
    public static KavenegarSmsConfig? Load() => SettingsFile.Read(nameof(KavenegarSmsConfig), SettingsJson.Default.KavenegarSmsConfig);
}
