/*
 * Shows one rung of the building ladder. The panel asks IsReachedBy for each street of the group
 * and passes the outcome to Show, which switches the two icons; Draw then takes its colour from
 * them.
 */
namespace Brelta.Client;

/// <summary>A step on the way from empty streets to hotels: behind the group, under construction, or still ahead.</summary>
sealed class RentStateView : Row
{
    readonly DevelopmentState state;
    readonly Image completedIcon = new("check-mark") { Floats = true, Place = Place.TopEnd(44, 44, -8, -12) };
    readonly Image inProgressIcon = new("construction") { Floats = true, Place = Place.TopEnd(44, 44, -8, -12) };

    public RentStateView(DevelopmentState state)
    {
        this.state = state;
        var (picture, key) = state switch
        {
            DevelopmentState.OneHouse => ("house", "game.one_house"),
            DevelopmentState.TwoHouse => ("houses", "game.two_houses"),
            _ => ("hotel", "game.hotel"),
        };
        Height = 88;
        Grow = 1;
        Gap = 10;
        Along = Align.Center;
        Padding = new Edges(12, 0);
        Add(new Image(picture) { Width = 56, Height = 56 }, new TextPrefab(key, Look.Small) { Weight = Weight.Bold, MinFontSize = 20 }, completedIcon, inProgressIcon);
    }

    public bool IsReachedBy(Tile street) => GetDevelopmentLevel(street) >= GetRequiredLevel(state);

    /// <summary>
    /// Levels run from 0 for an empty street to 3 for a hotel. Houses are capped at 2, so a street
    /// with four houses has reached TwoHouse but not Hotel.
    /// </summary>
    static int GetDevelopmentLevel(Tile street) => street.HasHotel ? GetRequiredLevel(DevelopmentState.Hotel) : Math.Min(street.GetHouseCount(), 2);

    /// <summary>
    /// Relies on the order of the enum, whose values start at 0: OneHouse needs 1, TwoHouse 2 and
    /// Hotel 3.
    /// </summary>
    static int GetRequiredLevel(DevelopmentState state) => (int)state + 1;

    public void Show(bool isCompleted, bool isInProgress)
    {
        completedIcon.Active = isCompleted;
        inProgressIcon.Active = isInProgress;
        // The frame's colour depends on the icons, so it has to be painted again after they
        // change.
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        // Completed wins over in progress; with neither icon active the step is still ahead and
        // grey.
        var color = completedIcon.Active ? Look.Green
            : inProgressIcon.Active ? Look.Gold
            : Look.Grey;
        painter.Fill(Area, color.Fade(0.22f), Look.RowRadius);
        painter.Outline(Area, color, 4, Look.RowRadius);
    }
}
