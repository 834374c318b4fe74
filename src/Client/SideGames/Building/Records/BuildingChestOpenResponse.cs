/*
 * Tells what the chest gave and when it opens next.
 */
namespace Brelta.Client;

public sealed class BuildingChestOpenResponse : RpcResponseBase
{
    public int tessik_granted;
    public int tessik_inventory;
    public long next_open_timestamp;
}
