namespace Brelta.Client;

public sealed class GetCollectionsStorageResponse : RpcResponseBase
{
    public List<CosmeticCollectionStorageDto>? collections;

    /// <summary>Where some servers put the list instead.</summary>
    public GetCollectionsStoragePayload? data;

    /// <summary>Afterwards <see cref="collections"/> is the list, wherever it came.</summary>
    public void ResolveCollectionList()
    {
        if (collections is not { Count: > 0 })
            collections = data?.collections is { Count: > 0 } wrapped ? wrapped : collections ?? [];
    }
}
