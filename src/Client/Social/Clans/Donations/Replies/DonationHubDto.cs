namespace Brelta.Client;

/// <summary>The clan's donations as one member sees them.</summary>
public sealed class DonationHubDto
{
    public bool success;
    public string? error;
    public DonationConfigDto config = DonationConfigDto.CreateClientFallback();
    public DonationInventorySnapshotDto? inventory;
    public List<DonationRequestDto> activeRequests = [];
    public List<DonationRequestDto> completedRequests = [];

    /// <summary>When the player may ask again.</summary>
    public long? myCooldownEndsAt;

    public bool canCreateRequest = true;
    public string? createDisabledReason;

    // The request that the chat pins first.
    public string? pinRequestId;
    public string? pinMessageId;
    public string? pinRequesterName;
    public string? pinType;
    public string? pinLabel;

    public int unseenDonateActivity;
    public int clanMonthlyDonations;
}
