namespace Brelta.Client;

/// <summary>Where crash reports go: <c>content/Stackwell/GlitchTipRuntimeConfig.json</c>. Without an address they go nowhere.</summary>
public sealed record GlitchTipRuntimeConfig
{
    public string Dsn { get; set; } = "";
    public string EnvironmentOverride { get; set; } = "";

    public bool HasDsn => !string.IsNullOrWhiteSpace(Dsn);

    public static GlitchTipRuntimeConfig? Load() => SettingsFile.Read("GlitchTipRuntimeConfig", SettingsJson.Default.GlitchTipRuntimeConfig);
}
