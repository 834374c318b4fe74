namespace Brelta.Client;

/// <summary>Where the player chooses what to throw at somebody.</summary>
public sealed class ThrowingItemsPanel : GameUIPopup
{
    readonly Grid throwingItemContainers = new() { Columns = 3, Gap = 20 };

    public ThrowingItemsPanel()
    {
        var sheet = new Sheet("game.throw_something", Look.Red, "tomato") { Width = 860, Children = [throwingItemContainers] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public void OpenForTarget(Player sender, Player target)
    {
        throwingItemContainers.DestroyChildren();
        var catalog = GameThrowingItemCatalog.Instance;
        foreach (var (index, item) in catalog.Items.Index())
        {
            var id = catalog.IdAt(index);
            var view = throwingItemContainers.Add(new ThrowingItem());
            view.Initialize(item, sender.ThrowTicketsOf(id), id, () => SendItem(sender, target, view));
        }

        Open();
    }

    void SendItem(Player sender, Player target, ThrowingItem view)
    {
        // A closed panel is still seen for a moment.
        if (!IsOpen || target.GetThisPlayerUserId == "")
            return;
        Close();
        // By the time the throw is paid for, the panel may be gone.
        sender.SendThrowingItem(view.id, target.GetThisPlayerUserId, onComplete: left => view.Live()?.UpdatePriceStat(left));
    }
}
