namespace Brelta.Client;

// Tells the screens that show what the player wears.
public abstract partial class ShopPopup
{
    /// <summary>The player has put a cosmetic on, or got one outside the shop's grid. Screens listen while they are open.</summary>
    public static event Action<CosmeticItemKind, int> OnCosmeticSelected
    {
        add => Host.Own<Listeners>().selected += value;
        remove => Host.Own<Listeners>().selected -= value;
    }

    public static void RaiseCosmeticSelected(CosmeticItemKind kind, int id)
    {
        Host.Own<Listeners>().selected?.Invoke(kind, id);
        NotifyCollectionsOwnershipMaybeChanged(kind);
    }

    /// <summary>The screens take what was won or bought outside a grid as they take what was put on.</summary>
    public static void RaiseCosmeticGranted(CosmeticItemKind kind, int id) => RaiseCosmeticSelected(kind, id);

    public static void NotifyCollectionsOwnershipMaybeChanged(CosmeticItemKind kind) => ServiceLocator.Get<AllData>().NotifyCosmeticOwnershipChangedForCollections(kind);

    sealed class Listeners
    {
        public Action<CosmeticItemKind, int>? selected;
    }
}
