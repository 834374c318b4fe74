using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brelta.Client;

// The operator compares two ways of rewarding players, "A" and "B". Which one is this player's comes with the remote
// configuration; the game server gives the rewards and learns of it at the next connect.
public sealed partial class AnalyticsManager
{
    public const string AbRewardsExperimentKey = "rewards_v1";

    /// <summary>The variant as the operator's service writes it.</summary>
    internal sealed record GaAbTestValue(string? id, int ab_test_type, string? details);

    public bool IsRemoteConfigsReady() => Ask(configs => configs.IsReady, false);

    public bool HasGaAbEnrollment() => SafeGaAbTestId != "" && SafeGaAbVariantId != "";

    string SafeGaAbTestId => Ask(configs => configs.AbTestId, "");

    string SafeGaAbVariantId => Ask(configs => configs.AbVariantId, "");

    public string GetRemoteConfigsContentAsJSON() => Ask(configs => configs.AsJson, "{}");

    public string GetRemoteConfigsValue(string key, string defaultValue) =>
        key == AbRewardsExperimentKey && IsAbTestFakeGaActive() ? GetAbTestFakeVariant() : Ask(configs => configs.Find(key), null) ?? defaultValue;

    /// <summary>The player's variant as the service knows it at this moment.</summary>
    /// <param name="gaId">Tells one draw from another, so that the server notices a new one.</param>
    public bool TryGetGaRewardsAbTest([NotNullWhen(true)] out string? variant, out string gaId, out string rawValue)
    {
        gaId = "";
        if (IsAbTestFakeGaActive())
        {
            variant = rawValue = GetAbTestFakeVariant();
            gaId = $"fake_{variant}";
            Log.Info("Analytics", $"FAKE GA Remote Config {AbRewardsExperimentKey}={variant}");
            return true;
        }

        if (TryPeekRewardsAbRaw(out rawValue))
        {
            rawValue = rawValue.Trim();
            var value = ReadAbValue(rawValue);
            gaId = value?.id ?? "";
            variant = NormalizeAbVariant(value is null ? rawValue : value.details);
            return variant is not null;
        }

        variant = VariantFromGaAbIds(SafeGaAbTestId, SafeGaAbVariantId);
        if (variant is null)
            return false;
        gaId = $"{SafeGaAbTestId}:{SafeGaAbVariantId}";
        rawValue = $"abVariantId:{SafeGaAbVariantId}";
        return true;
    }

    public bool TryPeekRewardsAbRaw(out string rawValue)
    {
        rawValue = GetRemoteConfigsValue(AbRewardsExperimentKey, "");
        if (string.IsNullOrWhiteSpace(rawValue))
            rawValue = FindIn(GetRemoteConfigsContentAsJSON(), AbRewardsExperimentKey);
        return rawValue != "";
    }

    /// <summary>Looks for a value in the whole: some versions of the service know it only as a part of that.</summary>
    static string FindIn(string json, string key) => (Wire.TryParse(json) ?? [])
        .Where(entry => entry.Key.Equals(key, StringComparison.OrdinalIgnoreCase))
        .Select(entry => $"{entry.Value}")
        .FirstOrDefault(text => !string.IsNullOrWhiteSpace(text), "");

    static GaAbTestValue? ReadAbValue(string text)
    {
        if (!text.StartsWith('{'))
            return null;
        try
        {
            // Written by hand in the operator's console: a number may stand for a text, and the other way round.
            var value = JsonNode.Parse(text)!;
            return new GaAbTestValue(value["id"]?.ToString(), WireValues.ReadOptionalInt(value["ab_test_type"], 0), value["details"]?.ToString());
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            Log.Warning("Analytics", $"GA AB JSON parse failed: {error.Message}");
            return null;
        }
    }

    static string? VariantFromGaAbIds(string testId, string variantId)
    {
        if (testId == "" || variantId == "")
            return null;
        return variantId.Equals("ctrl", StringComparison.OrdinalIgnoreCase) ? "A" : "B";
    }

    /// <summary>"A", "B" or null, whichever of its names was used.</summary>
    internal static string? NormalizeAbVariant(string? variant) => variant?.Trim() switch
    {
        "1" or "A" or "a" => "A",
        "2" or "B" or "b" => "B",
        _ => null,
    };

    /// <summary>All reports are counted for this variant from now on.</summary>
    public void SetAbRewardsVariant(string? variant)
    {
        if (NormalizeAbVariant(variant) is { } known)
            sink.Dimension(known);
    }

    /// <summary>The service is not ours: whatever goes wrong in it counts as no answer.</summary>
    T Ask<T>(Func<IRemoteConfigs, T> question, T otherwise)
    {
        try
        {
            return remoteConfigs is null ? otherwise : question(remoteConfigs) ?? otherwise;
        }
        catch (Exception)
        {
            return otherwise;
        }
    }
}

[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class AnalyticsJson : JsonSerializerContext;
