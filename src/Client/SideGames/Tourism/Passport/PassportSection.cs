/*
 * Keeps a scrolling column of pages for one kind of destination. InitializeBookSection adds pages
 * through the newPage factory until there are enough, hides the surplus and sets up the rest in
 * the order of the list. Pages gives only those in use, so callers never meet a hidden page with
 * an old city.
 */
namespace Brelta.Client;

/// <summary>One side of the open passport, which scrolls by itself: the cities, or the countries.</summary>
public sealed class PassportSection : Column
{
    const double ScrollSeconds = 0.35;

    public readonly ScrollView scroll = new() { Grow = 1, Height = 0, Padding = new Edges(14, 4, 14, 14) };

    readonly Column pages = new() { Gap = 14 };
    readonly Func<IranTourismCityTicketHolderView> newPage;

    public PassportSection(string title, string picture, Func<IranTourismCityTicketHolderView> newPage)
    {
        this.newPage = newPage;
        Width = 0;
        Grow = 1;
        Padding = new Edges(0, 8, 0, 10);
        scroll.Add(pages);
        var name = new TextPrefab(title) { Weight = Weight.Bold, Color = PassportBook.Leather.Bottom };
        Add(new Row { Height = 72, Gap = 14, Along = Align.Center, Children = [new Image(picture) { Width = 48, Height = 48 }, name] }, scroll);
    }

    public IEnumerable<IranTourismCityTicketHolderView> Pages => pages.Children.OfType<IranTourismCityTicketHolderView>().Where(page => page.Active);

    /// <summary>Pages are used again and never destroyed, since a ticket may be on its way to one.</summary>
    public void InitializeBookSection(IReadOnlyList<IranTourismCityStampData> destinations, Action<IranTourismCityTicketHolderView> onPortraitClicked)
    {
        while (pages.Children.Count < destinations.Count)
        {
            var page = pages.Add(newPage());
            // Set once, when the page is made. It passes the page and not a city, so it still
            // holds when the page is used for another destination.
            page.cityPortraitButton.Pressed = () => onPortraitClicked(page);
        }

        // With 5 pages and 3 destinations, indexes 3 and 4 are hidden. This must come before the
        // loop below, since Pages filters by Active and is paired with the destinations by
        // position.
        foreach (var (index, page) in pages.Children.Index())
            page.Active = index < destinations.Count;
        foreach (var (page, city) in Pages.Zip(destinations))
            page.Setup(city);
    }

    public Tween ScrollIntoView(Node page)
    {
        // How far the page's middle lies below the view's: at 450 in a view 600 high this is 150,
        // and scrolling on by 150 centres the page.
        var fromMiddle = scroll.FromScreen(page.ScreenRect.Center).Y - scroll.Size.Y / 2;
        return scroll.ScrollTo(scroll.Position + fromMiddle, ScrollSeconds, Ease.OutCubic).OnRealTime();
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, new Brush(Look.Cream, Look.DeepCream), Look.RowRadius);
}
