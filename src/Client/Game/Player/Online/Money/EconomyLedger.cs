namespace Brelta.Client;

/// <summary>
/// The payments that a seat has shown since its turn began. One payment can come as its own guess, as the server's answer and as
/// news for everybody; only the first of them moves bills and writes a line.
/// </summary>
public sealed class EconomyLedger
{
    readonly HashSet<string> shown = [];

    public bool Has(string key) => shown.Contains(key);

    /// <summary>False for one that was shown before. What has no key is shown every time.</summary>
    public bool TryEnter(string? key) => key is null || shown.Add(key);

    public void Forget(string key) => shown.Remove(key);

    public void ForgetLanding(int tileId) => shown.ExceptWith([LedgerKeys.Buy(tileId), LedgerKeys.Rent(tileId), LedgerKeys.Tax(tileId)]);

    public void Clear() => shown.Clear();
}
