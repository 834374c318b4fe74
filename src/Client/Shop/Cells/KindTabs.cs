/*
 * Builds a bar with one tab for each given kind and keeps a dictionary from kind to tab, which the
 * lookups, the selection and the markers go through. A press on a tab that isn't selected only
 * reports its kind to the owner's callback. This class moves the selection in Select alone, so the
 * owner calls that once it has changed what it shows.
 */
namespace Brelta.Client;

/// <summary>A tab for each of some kinds of cosmetics.</summary>
public sealed class KindTabs : Stack
{
    public static readonly IReadOnlyList<CosmeticItemKind> ProfileKinds = [CosmeticItemKind.avatars, CosmeticItemKind.frames, CosmeticItemKind.banners, CosmeticItemKind.logos];
    public static readonly IReadOnlyList<CosmeticItemKind> BoardKinds = [CosmeticItemKind.dices, CosmeticItemKind.pawns, CosmeticItemKind.boards];

    readonly Dictionary<CosmeticItemKind, Tab> tabs = [];
    readonly TabBar bar;

    /// <param name="chosen">The player has pressed another tab than the one that is shown.</param>
    public KindTabs(IEnumerable<CosmeticItemKind> kinds, Action<CosmeticItemKind> chosen, float radius = 0)
    {
        foreach (var kind in kinds)
        {
            var (key, picture) = NameOf(kind);
            tabs[kind] = new Tab(key, picture);
            // The bar doesn't exist yet while this loop runs. The handler reads the field only
            // when a tab is pressed, and by then the constructor has set it.
            tabs[kind].Pressed = () =>
            {
                if (bar!.Selected != tabs[kind])
                    chosen(kind);
            };
        }

        bar = Add(new TabBar([.. tabs.Values]) { Height = 190, Radius = radius });
    }

    /// <summary>
    /// Throws for a kind that has no tab here; ask Has first when in doubt.
    /// </summary>
    public Tab this[CosmeticItemKind kind] => tabs[kind];

    public bool Has(CosmeticItemKind kind) => tabs.ContainsKey(kind);

    /// <summary>
    /// A kind without a tab gives null, which leaves no tab selected.
    /// </summary>
    public void Select(CosmeticItemKind kind) => bar.Selected = tabs.GetValueOrDefault(kind);

    public void ShowMarkers(Func<CosmeticItemKind, bool> isNew)
    {
        foreach (var (kind, tab) in tabs)
            tab.Badge.Active = isNew(kind);
    }

    static (string Key, string Picture) NameOf(CosmeticItemKind kind) => kind switch
    {
        CosmeticItemKind.avatars => ("shop.tab_avatars", "fox"),
        CosmeticItemKind.frames => ("shop.tab_frames", "framed-picture"),
        CosmeticItemKind.banners => ("shop.tab_banners", "ribbon"),
        CosmeticItemKind.logos => ("shop.tab_logos", "rosette"),
        CosmeticItemKind.dices => ("shop.tab_dice", "die"),
        CosmeticItemKind.pawns => ("shop.tab_pawns", "Pawn2"),
        CosmeticItemKind.boards => ("shop.tab_boards", "world-map"),
        CosmeticItemKind.image_sticker_packs => ("shop.tab_stickers", "cool"),
        _ => ("shop.tab_phrases", "speech"),
    };
}
