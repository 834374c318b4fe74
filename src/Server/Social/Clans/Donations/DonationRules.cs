namespace Brelta.Server;

/// <summary>The file content/server/donations.json. Its version and the time after which a request expires are for the games alone.</summary>
public sealed record DonationRules(
    bool enabled, int version, DonationRules.Kind[] types, int requestCooldownSeconds, int requestExpireSeconds, int xpPerDonate,
    bool allowGemFallback, int maxOpenRequestsPerPlayer, int maxOpenRequestsPerClan)
{
    public sealed record Kind(string id, [property: NotNegative] int gemCost, int slotsDefault);
}
