namespace Brelta.Client;

/// <summary>Takes what the game reports about its use and brings it to the services that the operator has chosen.</summary>
public interface IAnalyticsSink
{
    void Design(string name, double? value);

    void Resource(AnalyticsLogType flow, string currency, int amount, string itemType, string itemId);

    /// <param name="token">One of the names in <see cref="AttributionTokens"/>.</param>
    void Attribution(string token, IReadOnlyDictionary<string, object> attributes);
}
