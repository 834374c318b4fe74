namespace Brelta.Client;

/// <summary>All that can be thrown in a match, in the order in which the player chooses from it.</summary>
public sealed class GameThrowingItemCatalog(IReadOnlyList<ThrowingItemConfig> items)
{
    public GameThrowingItemCatalog() : this(SocialContent.ThrowingItems) { }

    public static GameThrowingItemCatalog Instance => Host.Current.Own<GameThrowingItemCatalog>();

    public IReadOnlyList<ThrowingItemConfig> Items => items;

    /// <summary>The number that messages and tickets use for the item at this place.</summary>
    public int IdAt(int index) => items[index].id >= 0 ? items[index].id : index;

    /// <summary>The item of that number, else the one at that place.</summary>
    public ThrowingItemConfig? GetById(int id)
    {
        for (var index = 0; index < items.Count; index++)
        {
            if (IdAt(index) == id)
                return items[index];
        }

        return items.ElementAtOrDefault(id);
    }
}
