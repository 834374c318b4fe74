/*
 * Second place where the collection list may arrive; ResolveCollectionList turns to it when the
 * outer list is null or empty.
 */
namespace Brelta.Client;

public sealed class GetCollectionsStoragePayload
{
    public List<CosmeticCollectionStorageDto>? collections;
}
