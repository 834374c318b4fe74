using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A member's request for a ticket, as the player who looks at it sees it.</summary>
public sealed class DonationRequestDto : IJsonOnDeserialized
{
    public string? requestId;

    /// <summary>The same as <see cref="requestId"/>: some replies have only this key.</summary>
    public string? id;

    public string? clanId;
    public string? requesterId;
    public string? requesterName;
    public string? type;
    public int slotsTotal = 1;
    public int slotsFilled;

    /// <summary>"Open", "Filled", "Collected", "Expired" or "Cancelled".</summary>
    public string? status;

    public long? createdAt;
    public long? expiresAt;
    public long? cooldownUntil;
    public string? channelMessageId;
    public string? channelId;
    public int gemCost;
    public int xpReward;
    public int collectableAmount;
    [JsonConverter(typeof(DonationEntriesJsonConverter))] public List<DonationEntryDto> donations = [];
    public int viewerOwnedCount;
    public bool viewerCanDonate;
    public bool viewerCanCollect;
    public bool viewerIsRequester;
    public string? viewerDonateDisabledReason;
    public bool payWithGemAvailable;
    public int version;

    [JsonIgnore] public DonationAssetType assetType => DonationAssetTypeUtil.FromServerId(type);
    [JsonIgnore] public bool IsOpen => string.IsNullOrEmpty(status) || Is("Open");
    [JsonIgnore] public bool IsFilled => Is("Filled");
    [JsonIgnore] public bool IsCollected => Is("Collected");
    [JsonIgnore] public bool IsCancelled => Is("Cancelled");
    [JsonIgnore] public bool IsExpired => Is("Expired");
    [JsonIgnore, Spare] public bool IsCompleted => IsFilled || IsCollected || IsExpired || IsCancelled;
    [JsonIgnore] public bool IsFull => slotsTotal >= 1 && slotsFilled >= slotsTotal;
    [JsonIgnore] public bool HasCollectableForRequester => !IsCollected && (viewerCanCollect || IsFilled || IsFull || collectableAmount > 0);

    /// <summary>Belongs over the clan's chat: the viewer can still give, or has something to fetch.</summary>
    [JsonIgnore] public bool IsPinnedActionableForViewer => IsOpen || (viewerIsRequester && HasCollectableForRequester);

    bool Is(string state) => state.Equals(status, StringComparison.OrdinalIgnoreCase);

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (string.IsNullOrEmpty(requestId) && !string.IsNullOrEmpty(id))
            requestId = id;
        if (string.IsNullOrEmpty(status))
            status = "Open";
    }
}
