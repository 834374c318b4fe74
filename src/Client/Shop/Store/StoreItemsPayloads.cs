namespace Brelta.Client;

/// <summary>The three lists of the currency store as the server wrote them; null where it gave no answer.</summary>
public sealed class StoreItemsPayloads
{
    public string? gemPayload, coinPayload, boosterPayload;
}
