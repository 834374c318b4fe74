namespace Brelta.Client;

/// <summary>The rules of donating. The server enforces them; the game itself heeds only <see cref="enabled"/>.</summary>
public sealed class DonationConfigDto
{
    public bool enabled = true;
    public int version = 1;
    public List<DonationTypeConfigDto>? types;
    public int requestCooldownSeconds = 10800;
    public int requestExpireSeconds;
    public int xpPerDonate = 3;
    public bool allowGemFallback = true;
    public int maxOpenRequestsPerPlayer = 1;
    public int maxOpenRequestsPerClan;

    /// <summary>What holds while the server has told nothing.</summary>
    public static DonationConfigDto CreateClientFallback() => new()
    {
        version = 0,
        types =
        [
            new() { id = DonationAssetTypeUtil.Reroll, gemCost = 2 },
            new() { id = DonationAssetTypeUtil.Redraw, gemCost = 5 },
            new() { id = DonationAssetTypeUtil.Escape, gemCost = 10 },
        ],
    };

    public DonationTypeConfigDto? GetType(DonationAssetType type) =>
        types?.Find(entry => DonationAssetTypeUtil.ToServerId(type).Equals(entry?.id, StringComparison.OrdinalIgnoreCase));
}
