namespace Brelta.Client;

/// <summary>How much a clan has donated this month.</summary>
public sealed class ClanDonationStatsDto
{
    public bool success = true;
    public string? error;
    public string? clanId;
    public string? monthKey;
    public int monthlyDonationsTotal;

    /// <summary>By the member's user id.</summary>
    public Dictionary<string, int> memberMonthlyDonations = [];
}
