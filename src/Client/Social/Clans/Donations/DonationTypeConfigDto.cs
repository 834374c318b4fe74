using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The rules for one kind of ticket.</summary>
public sealed class DonationTypeConfigDto
{
    public string? id;

    /// <summary>What a donor pays who has no such ticket.</summary>
    public int gemCost;

    /// <summary>How many donations fill a request.</summary>
    public int slotsDefault = 1;

    [Spare]
    [JsonIgnore] public DonationAssetType assetType => DonationAssetTypeUtil.FromServerId(id);
}
