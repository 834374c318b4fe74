namespace Brelta.Client;

public sealed class EntryFee
{
    public int coin;
    public int gem;
    public bool free;
}
