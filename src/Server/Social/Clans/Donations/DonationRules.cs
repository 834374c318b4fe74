namespace Brelta.Server;

/// <summary>What the server heeds of content/server/donations.json.</summary>
public sealed record DonationRules(
    bool enabled, DonationRules.Kind[] types, int requestCooldownSeconds, int xpPerDonate, bool allowGemFallback, int maxOpenRequestsPerPlayer, int maxOpenRequestsPerClan)
{
    public sealed record Kind(string id, int gemCost, int slotsDefault);
}
