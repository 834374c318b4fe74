/*
 * Builds a card from a street's picture, name and buildings as they are at construction; a later
 * change needs a new card.
 */
namespace Brelta.Client;

/// <summary>A street of the group and what stands on it.</summary>
sealed class CityRentItem : Card
{
    public CityRentItem(Tile tile)
    {
        Width = 230;
        Height = 240;
        Padding = 12;
        var name = new TextPrefab(fontSize: Look.Small) { Weight = Weight.Bold, MinFontSize = 20, Align = TextAlign.Center };
        name.SetText(tile.GetName());
        Add(new Column { Along = Align.Center, Children = [new Image(tile.GetSprite()) { Height = 92 }, name, Buildings(tile)] });
    }

    static Row Buildings(Tile tile)
    {
        var row = new Row { Height = 60, Along = Align.Center };
        // A hotel is shown alone, whatever the house count. Without buildings the row is empty but
        // keeps its height.
        var (picture, count) = tile.HasHotel ? ("hotel", 1) : ("house", tile.GetHouseCount());
        for (var i = 0; i < count; i++)
            row.Add(new Image(picture) { Width = 58, Height = 58 });
        return row;
    }
}
