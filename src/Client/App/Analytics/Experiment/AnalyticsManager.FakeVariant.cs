/*
 * Lets a development build stand in for the remote configuration with a chosen variant. The choice
 * comes from the preferences or from the two public fields, and the rest of the class asks
 * IsAbTestFakeGaActive before it uses GetAbTestFakeVariant.
 */
namespace Brelta.Client;

// Developers can try out a variant without being drawn for it. A released game never does.
public sealed partial class AnalyticsManager
{
    public const string PrefsFakeAbVariant = "ab_rewards_v1_fake";

    /// <summary>Whether <see cref="abTestFakeVariant"/> counts.</summary>
    public bool abTestFakeGaEnabled;

    public string abTestFakeVariant = "B";

    /// <summary>
    /// Either source is enough: a stored variant counts even with the switch off, while the field
    /// needs both the switch and a readable name.
    /// </summary>
    public bool IsAbTestFakeGaActive() =>
        !RELEASEMODE && ((abTestFakeGaEnabled && NormalizeAbVariant(abTestFakeVariant) is not null) || StoredVariant(PrefsFakeAbVariant) is not null);

    /// <summary>
    /// The stored variant wins over the field. The last "B" is reached only when neither can be
    /// read.
    /// </summary>
    public string GetAbTestFakeVariant() => StoredVariant(PrefsFakeAbVariant) ?? NormalizeAbVariant(abTestFakeVariant) ?? "B";

    /// <param name="variantOrClear">"A", "B", or "off" for the real one.</param>
    [Spare]
    public void SetAbTestFakeVariant(string? variantOrClear)
    {
        if (RELEASEMODE)
        {
            Log.Warning("Analytics", "Fake GA AB blocked in release builds.");
        }
        else if (string.IsNullOrWhiteSpace(variantOrClear) || variantOrClear.Trim().ToLowerInvariant() is "off" or "clear")
        {
            // Both sources have to go, as either one alone would keep the fake active.
            Preferences.Current.Delete(PrefsFakeAbVariant);
            abTestFakeGaEnabled = false;
            Log.Info("Analytics", "Fake GA AB cleared — real Remote Config will be used.");
        }
        else if (NormalizeAbVariant(variantOrClear) is not { } variant)
        {
            Log.Warning("Analytics", "Fake GA AB expects A or B.");
        }
        else
        {
            Preferences.Current.Set(PrefsFakeAbVariant, variant);
            abTestFakeVariant = variant;
            abTestFakeGaEnabled = true;
            Log.Info("Analytics", $"Fake GA AB {variant} is kept under {PrefsFakeAbVariant}; reconnect to apply it.");
        }
    }
}
