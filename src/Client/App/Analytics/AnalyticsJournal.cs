namespace Brelta.Client;

/// <summary>
/// Keeps the latest reports in memory and sends them nowhere: what the game uses while the operator has chosen no
/// service, and where a developer or a test reads what was reported.
/// </summary>
public sealed class AnalyticsJournal : IAnalyticsSink
{
    const int MaxLines = 500;

    readonly Queue<string> lines = new();

    /// <summary>The oldest first: <c>game_end:OfflineBot = 12.5</c>, <c>+ coin 50 reward/dailyReward</c>, <c>REWARD amount=50 …</c></summary>
    public IReadOnlyCollection<string> Lines => lines;

    public void Design(string name, double? value) => Write(value is null ? name : $"{name} = {value:0.##}");

    public void Resource(AnalyticsLogType flow, string currency, int amount, string itemType, string itemId) =>
        Write($"{(flow == AnalyticsLogType.Source ? '+' : '-')} {currency} {amount} {itemType}/{itemId}");

    public void Attribution(string token, IReadOnlyDictionary<string, object> attributes) =>
        Write(string.Join(' ', [token, .. attributes.Select(pair => $"{pair.Key}={pair.Value}")]));

    public void Dimension(string value) => Write($"dimension 01 = {value}");

    void Write(string line)
    {
        if (lines.Count == MaxLines)
            lines.Dequeue();
        lines.Enqueue(line);
    }
}
