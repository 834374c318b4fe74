/*
 * Builds the closed passport from nodes that paint themselves: tilted postcards, and over them a
 * front with a title, an emblem and an invitation to open it. Its size is fixed, and the postcards
 * are placed from its centre. PassportBook sets what a press does and lends the leather brush.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The closed passport, with postcards that look out from under it.</summary>
public sealed class PassportCover : Pressable
{
    /// <summary>
    /// X and Y count from the centre, with negative Y upwards. The first card is 340 wide at X
    /// -335, so before its turn it spans -505 to -165 and looks out 255 past the cover's left edge
    /// at -250.
    /// </summary>
    static readonly (string Tile, float X, float Y, float Turn)[] postcards = [("2", -335, -210, -14), ("35", 340, -130, 11), ("23", -335, 150, 9), ("26", 335, 225, -9)];

    public PassportCover()
    {
        Place = Place.Center(500, 720);
        // Added before the front, which then covers their inner parts.
        foreach (var (tile, x, y, turn) in postcards)
            Add(new Postcard(tile) { Floats = true, Place = Place.Center(340, 162, x, y), Turn = turn });
        Add(new Front
        {
            Gap = 34,
            Padding = 60,
            Along = Align.Center,
            Children =
            [
                new TextPrefab("travel.passport", Look.Title) { Color = Look.Gold, Weight = Weight.Bold, Align = TextAlign.Center },
                new Emblem { Height = 300 },
                new TextPrefab("travel.open_passport", Look.Small) { Color = Look.DeepCream, Align = TextAlign.Center, Wrap = true },
            ],
        });
    }

    /// <summary>
    /// Keeps the colours while PassportBook.SetInteractable has the cover switched off.
    /// </summary>
    protected override void OnLookChanged() => Grey = false;

    sealed class Front : Column
    {
        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 16)), Look.CardRadius, 34, Look.Shadow);
            // The pages under the cover, which peek out on the right, or on the left in a
            // right-to-left language.
            painter.Fill(Area.Grown(-6).MovedBy(new(RightToLeft ? -18 : 18, 10)), Look.DeepCream, Look.CardRadius);
            painter.Fill(Area, PassportBook.Leather, Look.CardRadius);
            painter.Outline(Area.Grown(-26), Look.Gold.Fade(0.8f), 4, Look.RowRadius);
        }

        /// <summary>
        /// Larger than Area, because the shadow is moved down and reaches outside it.
        /// </summary>
        protected override Rect DrawnArea => Area.Grown(54);
    }

    sealed class Emblem : Node
    {
        protected override void Draw(Painter painter)
        {
            // Painted from back to front: the star, a leather disc that leaves only its rim, then
            // the globe.
            painter.Fill(Shape.Star(Area.Center, 16, 150, 128), Tone.Gold.Body);
            painter.Circle(Area.Center, 114, PassportBook.Leather);
            painter.Picture(Host.Content.Picture("globe"), Rect.Around(Area.Center, new Vector2(220)));
        }
    }

    sealed class Postcard(string tile) : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Color.White, Look.RowRadius);
            // The portrait is looked up by tile, so a record with just that id will do. Without a
            // portrait the card stays blank.
            if (IranTourismStampSpriteLibrary.GetUnlockedCityPortrait(new() { city_tile_id = tile }) is { } portrait)
                painter.Picture(portrait, Area.Grown(-12));
        }
    }
}
