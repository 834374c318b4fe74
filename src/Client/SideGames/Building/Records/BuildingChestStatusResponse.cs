/*
 * Tells whether the chest can open, or when it will.
 */
namespace Brelta.Client;

public sealed class BuildingChestStatusResponse : RpcResponseBase
{
    public bool can_open;
    public long next_open_timestamp;
}
