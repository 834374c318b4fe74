using System.Text.Json;

namespace Brelta.Client;

/// <summary>
/// What the operator has laid beside the program while there is no service for it, the same for every player:
/// <c>content/Stackwell/RemoteConfigs.json</c>, such as <c>{ "rewards_v1": "B" }</c>
/// </summary>
public sealed class RemoteConfigsFile(Dictionary<string, string> values) : IRemoteConfigs
{
    /// <summary>Null when there is no such file. A number in it counts as its text.</summary>
    public static RemoteConfigsFile? Load() => SettingsFile.Read("RemoteConfigs", SettingsJson.Default.DictionaryStringJsonElement) is { } values
        ? new RemoteConfigsFile(values.ToDictionary(entry => entry.Key, entry => $"{entry.Value}"))
        : null;

    public bool IsReady => true;

    public string? Find(string key) => values.GetValueOrDefault(key);

    public string AsJson => JsonSerializer.Serialize(values, AnalyticsJson.Default.DictionaryStringString);

    /// <summary>Always empty: a file draws no player for a comparison.</summary>
    public string AbTestId => "";

    public string AbVariantId => "";

    /// <summary>Never raised: the file is read once, at the start.</summary>
    public event Action Updated { add { } remove { } }
}
