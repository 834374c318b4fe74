/*
 * Shows one section of goods at a time, picked by tabs. The kinds, the scroll views and the values
 * of SupplType are tied together by index alone, so a change to one order must be made in all
 * three. OpenSuppliesPanel shows the section, hides the others and has Fill load its items on the
 * first visit only.
 */
namespace Brelta.Client;

/// <summary>Shows what there is to take into a match, a section for each kind.</summary>
[Spare]
public sealed class ShopSuppliesPanel : UIPanel
{
    /// <summary>In the order of <see cref="SupplType"/>.</summary>
    static readonly CosmeticItemKind[] kinds = [CosmeticItemKind.dices, CosmeticItemKind.image_sticker_packs, CosmeticItemKind.pawns, CosmeticItemKind.text_sticker_packs];

    readonly ScrollView[] allSuppliesPanel = [.. kinds.Select(_ => new ScrollView { Height = 900 })];
    readonly KindTabs toggles;

    public ShopSuppliesPanel()
    {
        // The tab reports a kind, and its index gives the section: pawns stand at 2, so they open
        // allSuppliesPanel[2].
        toggles = new KindTabs(kinds, kind => OpenSuppliesPanel((SupplType)Array.IndexOf(kinds, kind)), Look.CardRadius);
        var sheet = new Sheet("shop.for_the_table", Look.Teal, "toolbox") { Width = 1000, Gap = 48, Children = [.. allSuppliesPanel, toggles] };
        closeButton = sheet.AddCloseButton();
        panel = Add(new PopupFrame(sheet) { Active = false });
    }

    public void Open(SupplType supplType)
    {
        Open();
        OpenSuppliesPanel(supplType);
    }

    public void OpenSuppliesPanel(SupplType supplType)
    {
        var section = allSuppliesPanel[(int)supplType];
        var kind = kinds[(int)supplType];
        foreach (var other in allSuppliesPanel)
            other.Active = other == section;
        toggles.Select(kind);
        section.JumpTo(0);
        // The grid is added while Fill's argument is worked out, before Fill awaits the items.
        // From then on the section counts as filled, so a second visit during the load starts no
        // second one.
        if (section.Children.Count == 0)
            Run(() => Fill(section.Add(new Grid { Columns = 3, Gap = 20 }), kind));
    }

    async Task Fill(Grid grid, CosmeticItemKind kind)
    {
        foreach (var item in (await Await(ServiceLocator.Get<AllData>().GetCosmeticItems(kind))).Where(item => item.seen && item.IsShownForCurrentRegion(kind)))
            grid.Add(new CosmeticItem()).InitializeItem(item);
    }
}
