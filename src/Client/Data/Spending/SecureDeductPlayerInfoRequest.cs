namespace Brelta.Client;

public sealed class SecureDeductPlayerInfoRequest
{
    /// <summary>The change of "gem" and of "coin". The server takes only negative ones.</summary>
    public Dictionary<string, int> deltas = [];
}
