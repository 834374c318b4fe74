/*
 * Lays out a destination as a ticket picture with a lock, a name, a count and a progress bar.
 * SetData fills all but the picture, which the caller gives through SetStampIcon, so a complete
 * row needs both calls.
 */
namespace Brelta.Client;

/// <summary>A destination in one line, as the panels of its tile show it.</summary>
public sealed class IranTourismCityStampSlotView : Row
{
    public readonly Image stampIconImage = new() { Width = 118, Height = 74 };

    readonly TextPrefab cityTitleText = new(fontSize: Look.Small) { Weight = Weight.Bold, MinFontSize = Look.Tiny, Grow = 1 };
    readonly TextPrefab cityProgressText = new(fontSize: Look.Tiny) { Color = Look.SoftInk };
    readonly ProgressBar cityProgressSlider = new() { Height = 14 };
    readonly Image lockOverlay = new("lock") { Place = Place.BottomEnd(34, 34, -8, -2) };

    public IranTourismCityStampSlotView()
    {
        Gap = 22;
        Padding = new Edges(18, 10);
        stampIconImage.Add(lockOverlay);
        Add(stampIconImage, new Column { Grow = 1, Gap = 4, Along = Align.Center, Children = [new Row { Gap = 12, Children = [cityTitleText, cityProgressText] }, cityProgressSlider] });
    }

    public void SetData(IranTourismCityStampData city)
    {
        cityTitleText.SetText(city.LocalizedCityTitle);
        cityProgressText.SetText(LocalizationManager.GetFormatted("travel.tickets", city.Placed, city.Slots));
        // The cast keeps the fraction that whole-number division would drop: 2 tickets in 4 slots
        // fill the bar to 0.5, not 0.
        cityProgressSlider.Value = city.Placed / (float)city.Slots;
        // The lock stays on the picture until the last slot is filled.
        lockOverlay.Active = !city.IsFull;
    }

    public void SetStampIcon(Picture? sprite) => stampIconImage.Picture = sprite;

    protected override void Draw(Painter painter) => painter.Fill(Area, SideGame.Tourism.Color.Fade(0.16f), Look.RowRadius);
}
