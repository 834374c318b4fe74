namespace Brelta.Client;

/// <summary>One member's donation to a request.</summary>
public sealed class DonationEntryDto
{
    public string? donorId;
    public string? donorName;
    public string? paidWith;
    public int amount = 1;
    public int xpGranted;
    public long at;
}
