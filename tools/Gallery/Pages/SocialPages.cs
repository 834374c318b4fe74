namespace Brelta.Gallery;

/// <summary>What players say, show and throw at each other in a match.</summary>
static class SocialPages
{
    /// <summary>Every item just after its landing, and one on its way.</summary>
    [Page(seconds: 1.25)]
    static Node Throws()
    {
        var page = new Node { Children = [new Background(Background.Match)] };
        var from = page.Add(new PlayerDisplay { Place = Place.BottomCenter(440, 200, y: 150) });
        var items = GameThrowingItemCatalog.Instance.Items;
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            var card = page.Add(new PlayerDisplay { Place = Place.Anchored(i % 2 == 0 ? 0.26f : 0.74f, 0.2f + i / 2 * 0.22f, 440, 200) });
            card.Insert(0, new Card { Body = Look.Cream });
            Host.Current.After(i == 0 ? 0.9 : 0.4, () => from.ThrowItem(item, card, 0, () => card.ApplyThrowingItemIcon(item)));
        }

        return page;
    }
}
