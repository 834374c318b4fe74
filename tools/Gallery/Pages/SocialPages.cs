/*
 * Lays out the social items of a match on bare pages, without a match running. Throws lets one
 * player display throw each catalog item at a display of its own, timed against the moment of the
 * picture. LogLines runs the log types through LogManager's formatter and stacks the resulting
 * lines.
 */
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
            // Two columns, with a new row after every second item: i / 2 is a whole number, so
            // items 0 and 1 stand at 0.2 and items 2 and 3 at 0.42.
            var card = page.Add(new PlayerDisplay { Place = Place.Anchored(i % 2 == 0 ? 0.26f : 0.74f, 0.2f + i / 2 * 0.22f, 440, 200) });
            card.Insert(0, new Card { Body = Look.Cream });
            // At 1.25 seconds the first item has flown for 0.35 and the others for 0.85, which is
            // why only the first is still on its way.
            Host.Current.After(i == 0 ? 0.9 : 0.4, () => from.ThrowItem(item, card, 0, () => card.ApplyThrowingItemIcon(item)));
        }

        return page;
    }

    /// <summary>Every kind of line, each as it stands alone over the board.</summary>
    [Page(seconds: 0.5)]
    static Node LogLines()
    {
        var spots = new Column { Padding = new Edges(0, 60), Gap = 26, Across = Align.Center };
        var page = new Node { Children = [new Background(new Brush(Color.Parse("#CDEBD8"), Color.Parse("#A9DCC3"))), spots] };
        (string Name, PlayerColorType Color)[] people = [("آرش", PlayerColorType.Blue), ("Sara", PlayerColorType.Red), ("Mina<b>", PlayerColorType.Yellow), ("کیان", PlayerColorType.Green)];
        // Skips the enum's lowest value; Index counts from 0 after that.
        foreach (var (index, type) in Enum.GetValues<logType>().Skip(1).Index())
        {
            // The receiver is the next person round the circle, so the fourth sends to the first.
            var (sender, receiver) = (people[index % 4], people[(index + 1) % 4]);
            var city = type is logType.BuildBuilding ? LocalizationManager.GetFormatted("game.houses", LocalizationManager.Get("game.blue")) : Say.In("اصفهان", "Isfahan");
            var text = LogManager.FormatLog(type, 150, city, sender.Name, receiver.Name, sender.Color, receiver.Color);
            spots.Add(new Node { Width = 640, Height = 64, Children = [new LogManager.Log(text, type)] });
        }

        return page;
    }
}
