namespace Brelta.Server;

/// <summary>What each step of the pass or the ladder brings: its line of the content file, and the cosmetics that the catalog puts there.</summary>
sealed class StepTable(Dictionary<int, Goods> lines, IEnumerable<CatalogItem> cosmetics)
{
    readonly ILookup<int, CatalogItem> cosmeticsOf = cosmetics.ToLookup(item => item.step);

    public IEnumerable<int> Steps => lines.Keys;

    /// <summary>Null beyond the table.</summary>
    public Goods? this[int step] => lines.TryGetValue(step, out var goods) ? cosmeticsOf[step].Aggregate(goods, (all, item) => item.AsGoods(all)) : null;

    public Dictionary<string, Goods?> ToWire(string prefix) => Steps.ToDictionary(step => $"{prefix}{step}", step => this[step]);
}
