/*
 * Wraps the table of free gifts, whose data may be null.
 */
namespace Brelta.Client;

public sealed class SecureFreeGiftRewardsResponse
{
    public bool success;
    public string? storage_key;
    public string? variant;
    public SecureFreeGiftRewardsConfig? data;
}
