/*
 * Switches between the cover and a spread of two sections, and fills their pages from the
 * destinations it is given. OpenBook and CloseBookWithAnimation both animate through Move, which
 * keeps the latest tween in motion; what may only happen at the end of a move hangs on that tween.
 * IsBookOpen changes at the start of a move and guards InitializeBookHolders, so changes made
 * while the book is closed are picked up at the next opening. The close button is switched on and
 * off here but is not added to this node.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The passport, closed or open. Open, it has the cities on one side and the countries on the other.</summary>
public sealed class PassportBook : Node
{
    const double BookOpenDuration = 0.42;
    const float BookOpenStartScale = 0.92f;

    public static readonly Brush Leather = new(Color.Parse("#A3324A"), Color.Parse("#741D36"));

    public readonly PassportCover viewBookButton = new();

    /// <summary>Closes the passport. The screen gives the button its place.</summary>
    public readonly Button closeBookButton = new("travel.close_passport", Tone.White, size: ButtonSize.Small) { Active = false };

    public readonly PassportSection cities = new("travel.cities", "locomotive", () => new IranTourismCityTicketHolderView());
    public readonly PassportSection countries = new("travel.countries", "airplane", () => new IranTourismCountryTicketHolderView());

    readonly Spread bookOpenRoot = new() { Padding = 16, Gap = 8, Across = Align.Fill, Active = false };
    /// <summary>
    /// Asked again at each filling, so the pages follow the current data.
    /// </summary>
    readonly Func<IEnumerable<IranTourismCityStampData>> destinations;
    readonly Action<IranTourismCityTicketHolderView> onPortraitClicked;
    /// <summary>
    /// Null until the book is first opened.
    /// </summary>
    Tween? motion;

    public PassportBook(Func<IEnumerable<IranTourismCityStampData>> destinations, Action<IranTourismCityTicketHolderView> onPortraitClicked)
    {
        this.destinations = destinations;
        this.onPortraitClicked = onPortraitClicked;
        bookOpenRoot.Add(cities, countries);
        Add(viewBookButton, bookOpenRoot);
        viewBookButton.Pressed = OpenBook;
        closeBookButton.Pressed = CloseBookWithAnimation;
    }

    /// <summary>True from the moment that the book begins to open until it begins to close.</summary>
    public bool IsBookOpen { get; private set; }

    /// <summary>
    /// Looks at active pages only, cities before countries; null if none shows that city.
    /// </summary>
    public IranTourismCityTicketHolderView? GetTicketHolder(string cityId) => cities.Pages.Concat(countries.Pages).FirstOrDefault(page => page.CityId == cityId);

    public void InitializeBookHolders()
    {
        if (!IsBookOpen)
            return;
        // A lookup gives an empty group for a missing key, so a passport without countries simply
        // hides the pages of that section.
        var isCountry = destinations().ToLookup(IranTourismPopupUtils.IsWorldTourismStamp);
        cities.InitializeBookSection([.. isCountry[false]], onPortraitClicked);
        countries.InitializeBookSection([.. isCountry[true]], onPortraitClicked);
    }

    /// <summary>Opens the book if it is closed, and ends when its pages lie still.</summary>
    public async Task EnsureOpen()
    {
        if (!IsBookOpen)
            OpenBook();
        // Never null here: IsBookOpen is set only in OpenBook, which also starts a move. If the
        // book was already open, this awaits the opening that may still be running.
        await motion!;
    }

    /// <summary>
    /// The page must lie in one of the sections, or there is nothing to scroll and this throws.
    /// </summary>
    public Tween ScrollCityHolderIntoViewAsync(IranTourismCityTicketHolderView page) => page.FindAbove<PassportSection>()!.ScrollIntoView(page);

    public void SetInteractable(bool on) => viewBookButton.Interactable = closeBookButton.Interactable = on;

    void OpenBook()
    {
        // Must come before InitializeBookHolders, which does nothing while this is false.
        IsBookOpen = true;
        viewBookButton.Active = false;
        closeBookButton.Active = false;
        bookOpenRoot.Active = true;
        InitializeBookHolders();
        // The sections are kept between openings, so without this they would open where they were
        // last scrolled to.
        cities.scroll.JumpTo(0);
        countries.scroll.JumpTo(0);
        AudioManager.Play("BookOpen");
        bookOpenRoot.Scale = new Vector2(BookOpenStartScale);
        bookOpenRoot.Alpha = 0;
        // The close button comes only once the book lies open, so a press can't cut the opening
        // short.
        Move(scale: 1, alpha: 1, Ease.OutBack).Then(() => closeBookButton.Active = true);
    }

    void CloseBookWithAnimation()
    {
        IsBookOpen = false;
        closeBookButton.Active = false;
        // The spread stays active until it has faded out, and only then does the cover return.
        Move(BookOpenStartScale, alpha: 0, Ease.InBack).Then(() => (bookOpenRoot.Active, viewBookButton.Active) = (false, true));
    }

    Tween Move(float scale, float alpha, Ease ease)
    {
        // Two moves at once would pull the same scale and alpha in different directions.
        motion?.Kill();
        return motion = new Sequence(this).Add(bookOpenRoot.ScaleTo(scale, BookOpenDuration, ease)).With(bookOpenRoot.FadeTo(alpha, BookOpenDuration, ease)).OnRealTime();
    }

    sealed class Spread : Row
    {
        protected override void Draw(Painter painter) => painter.Fill(Area, Leather, Look.CardRadius);
    }
}
