/*
 * Builds the event dialog's layout in the constructor and fills it from each record given to
 * SetData. SetData writes the shared texts first, then calls the subclass's Show, which may
 * overwrite them, and starts loading the logo last, so the texts don't wait for the picture.
 */
namespace Brelta.Client;

/// <summary>A dialog about one event: its logo in a wreath of light, its name, its days and what it is about.</summary>
public abstract class EventPopup<T> : Popup where T : class, ITimedEvent
{
    const float LogoSize = 250;

    protected readonly Sheet sheet;
    protected readonly TextPrefab dateTitleText = new(fontSize: Look.Small) { Color = Look.Price, Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true };
    protected readonly TextPrefab descriptionText = new() { Align = TextAlign.Center, Wrap = true, MaxLines = 4, MinFontSize = Look.Small };

    readonly string logo;

    protected EventPopup(string title, Color color, string logo)
    {
        this.logo = logo;
        sheet = new Sheet(title, color, logo) { Width = 940, Gap = 20, Children = [dateTitleText, descriptionText] };
        sheet.Picture!.Place = Place.TopCenter(LogoSize, LogoSize, y: 90 - LogoSize);
        // Shares the logo's centre: 90 - 250 + 125 = -35 for the logo, -130 - 125 + 220 = -35 for
        // the rays. Both come to 90 - LogoSize / 2, so LogoSize can change alone, but 440 and -130
        // only together.
        var light = new Rays(Look.Gold.Fade(0.6f)) { Floats = true, Place = Place.TopCenter(440, 440, y: -130 - LogoSize / 2) };
        sheet.Insert(0, light);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>The key of what is said when the event brings no description.</summary>
    protected string? FallbackDescription { get; init; }

    protected T? Record { get; private set; }

    protected static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>
    /// With null, Record is cleared while the texts and the picture stay as they were.
    /// </summary>
    public void SetData(T? record)
    {
        Record = record;
        if (record is null)
            return;
        DisplayInfo(record);
        Show(record);
        Run(() => PuzzlePopupUtils.LoadLogoAsync(record, sheet.Picture!, logo));
    }

    void DisplayInfo(T record)
    {
        // An empty title leaves the heading as it stands, at first the constructor's.
        if (record.LocalizedTitle != "")
            sheet.Title.SetText(record.LocalizedTitle);
        Say(dateTitleText, record.LocalizedDateTimeString);
        Say(descriptionText, record.LocalizedDescription == "" && FallbackDescription is { } key ? LocalizationManager.Get(key) : record.LocalizedDescription);
    }

    protected abstract void Show(T record);

    /// <summary>An empty line takes no room.</summary>
    protected static void Say(TextPrefab line, string text)
    {
        line.SetText(text);
        line.Active = text != "";
    }
}
