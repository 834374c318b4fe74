namespace Brelta.Client;

/// <summary>
/// Takes what the game reports about its use and brings it to the services that the operator has chosen. They know the
/// player by <see cref="DeviceId.ForReports"/>.
/// </summary>
public interface IAnalyticsSink
{
    void Design(string name, double? value);

    void Resource(AnalyticsLogType flow, string currency, int amount, string itemType, string itemId);

    /// <param name="token">One of the names in <see cref="AttributionTokens"/>.</param>
    void Attribution(string token, IReadOnlyDictionary<string, object> attributes);

    /// <summary>From now on every report is counted for one of the groups between which the operator compares.</summary>
    void Dimension(string value);
}
