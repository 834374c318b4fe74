namespace Brelta.Client;

/// <summary>An item as the older sticker packs describe it.</summary>
[Spare]
public class OldItemConfig
{
    public int ID;
    public string Name = "";
    public CosmeticItemKind inventoryUpdateKind;
    public int price;
    public Price_Kind buyType;
    public RareVal Rare;
    public bool IsBuy;
    public bool IsSelected;

    public Action? OnUpdate { get; set; }
}
