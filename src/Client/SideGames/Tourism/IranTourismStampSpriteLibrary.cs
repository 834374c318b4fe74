/*
 * Draws the tour's pictures in code from the street tiles of both boards. The getters look up a
 * tile in entries and pass it to Drawn, which names the picture and gives Content the size and the
 * method that paints it. Where no street has the id, the result is null. Ticket and empty slot
 * share TicketOutline, and silhouette and portrait share DrawLand and Sight, so each pair has the
 * same shape and can take the other's place.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The ticket, the silhouette and the portrait of every street of both boards, drawn from its tile's picture and colour.</summary>
public static class IranTourismStampSpriteLibrary
{
    /// <summary>
    /// The painting methods also use fixed positions, such as the sun's and the hills' heights, so
    /// a change of size means going through those too.
    /// </summary>
    public static readonly Vector2 TicketSize = new(300, 190), PortraitSize = new(480, 210);

    /// <summary>
    /// Stub is the x of the tear line: of the ticket's 300, 222 lie to its left and 78 to its
    /// right. Notch is half the width of the dents at both its ends.
    /// </summary>
    const float Stub = 222, Notch = 16, PortraitRadius = 22;

    /// <summary>
    /// One dictionary serves both boards, so a street's id must be unique across them. ToDictionary
    /// throws on a duplicate, and the whole class would then fail to initialise.
    /// </summary>
    static readonly Dictionary<int, TileData> entries = new[] { GameDifficulty.Simple, GameDifficulty.Difficult }
        .SelectMany(board => BoardData.For(board).Tiles).Where(tile => tile.Type == TileType.Street).ToDictionary(tile => tile.Id);

    /// <summary>The gap that a ticket will fill.</summary>
    public static Picture EmptySlot => Pictures.Picture("tourism-slot", TicketSize, painter =>
    {
        painter.Fill(TicketOutline(), Look.Hollow);
        painter.Picture(Pictures.Picture("ticket"), Rect.Around(TicketSize / 2, new(130)), tint: Look.Hollow);
    });

    static Content Pictures => Host.Current.Content;

    /// <summary>Whether two ids name the same tile: the same word in any case, or the same number however it is written.</summary>
    public static bool TileIdsMatch(string? configuredTileId, string? serverTileId) =>
        (!string.IsNullOrWhiteSpace(configuredTileId) && configuredTileId.Trim().Equals(serverTileId?.Trim(), StringComparison.OrdinalIgnoreCase))
        || AllData.IranTourismCityTileIdMatchesBoard(configuredTileId, IranTourismPopupUtils.ParseBoardTileId(serverTileId));

    /// <summary>The street from which the destination's pictures are drawn.</summary>
    public static TileData? FindEntry(IranTourismCityStampData? cityStamp) => entries.GetValueOrDefault(IranTourismPopupUtils.ParseBoardTileId(cityStamp?.city_tile_id));

    /// <summary>
    /// Takes the tile's id as a number, and asks for the same picture name as GetStampSprite does
    /// for that tile.
    /// </summary>
    public static Picture? GetStampByCityId(int cityId) => Drawn("ticket", entries.GetValueOrDefault(cityId), TicketSize, DrawTicket);

    /// <summary>
    /// A null stamp, or an id that is no number, is looked up as -1.
    /// </summary>
    public static Picture? GetStampSprite(IranTourismCityStampData? cityStamp) => Drawn("ticket", FindEntry(cityStamp), TicketSize, DrawTicket);

    public static Picture? GetLockedCityPortrait(IranTourismCityStampData? cityStamp) => Drawn("silhouette", FindEntry(cityStamp), PortraitSize, DrawSilhouette);

    public static Picture? GetUnlockedCityPortrait(IranTourismCityStampData? cityStamp) => Drawn("portrait", FindEntry(cityStamp), PortraitSize, DrawPortrait);

    /// <summary>Every street has a ticket, so the banner never needs a portrait in its place.</summary>
    public static Picture? GetBannerSprite(IranTourismCityStampData? cityStamp) => GetStampSprite(cityStamp);

    /// <summary>
    /// A null stamp isn't full, so it takes the ticket's way and ends as null.
    /// </summary>
    public static Picture? GetTilePanelIcon(IranTourismCityStampData? cityStamp) => cityStamp is { IsFull: true } ? GetUnlockedCityPortrait(cityStamp) : GetBannerSprite(cityStamp);

    /// <summary>
    /// Kind and tile id both go into the name, so that a tile's ticket, silhouette and portrait
    /// stay apart: tile 7 has tourism-ticket-7 and tourism-portrait-7.
    /// </summary>
    static Picture? Drawn(string kind, TileData? tile, Vector2 size, Action<Painter, TileData> draw) =>
        tile is null ? null : Pictures.Picture($"tourism-{kind}-{tile.Id}", size, painter => draw(painter, tile));

    // The boards share some pictures. So a city is reached by train and by day, and a country by plane in the evening.
    static string VehicleTo(TileData tile) => IranTourismPopupUtils.IsWorldBoardTourismTile(tile.Id) ? "airplane" : "locomotive";

    static Brush SkyOver(TileData tile) => IranTourismPopupUtils.IsWorldBoardTourismTile(tile.Id)
        ? new(Color.Parse("#A48BF0"), Color.Parse("#FFE3C2"))
        : new(Color.Parse("#7CC9F8"), Color.Parse("#EEFAFF"));

    /// <summary>
    /// Painted from back to front: the body, the window with its sky and picture, then the tear
    /// line and the round badge on the stub.
    /// </summary>
    static void DrawTicket(Painter painter, TileData tile)
    {
        var color = Look.Of(tile.Color);
        var outline = TicketOutline();
        // Runs from x 20 to 200 and is 150 high, which leaves 22 before the tear line.
        var window = new Rect(20, 20, Stub - 42, TicketSize.Y - 40);
        painter.Fill(outline, new Brush(Color.Mix(color, Color.White, 0.2f), color));
        painter.Outline(outline, Color.Mix(color, Look.DeepNight, 0.4f), 5);
        painter.Fill(window, SkyOver(tile), 14);
        painter.Outline(window, Look.Cream, 5, 14);
        painter.Picture(Pictures.Picture(tile.Picture), window.Grown(-10));
        // The dots keep clear of the dents: they start at y 34 and stop before 164, which makes
        // seven, the last at 154.
        for (var y = Notch + 18; y < TicketSize.Y - Notch - 10; y += 20)
            painter.Circle(new(Stub, y), 4, Color.White.Fade(0.8f));
        // The stub is 78 wide, so 39 past the tear line is its middle. A change of Stub or of the
        // ticket's width needs a new 39 here and in the next call.
        painter.Circle(new(Stub + 39, TicketSize.Y / 2), 30, Look.Cream);
        painter.Picture(Pictures.Picture(VehicleTo(tile)), Rect.Around(new(Stub + 39, TicketSize.Y / 2), new(42)));
    }

    /// <summary>
    /// Goes clockwise from the top left, with a dent at the top and bottom of the tear line. Edge
    /// keeps the shape 3 inside the picture, to leave room for the line around it. The top dent's
    /// curve aims at y 24 but reaches only 18.75, as a curve stays short of its control points.
    /// </summary>
    static Shape TicketOutline()
    {
        const float Edge = 3, Corner = 24;
        var right = TicketSize.X - Edge;
        var bottom = TicketSize.Y - Edge;
        return new Shape().From(Corner, Edge)
            .To(Stub - Notch, Edge).Curve(Stub - Notch, Notch * 1.5f, Stub + Notch, Notch * 1.5f, Stub + Notch, Edge)
            .To(right - Corner, Edge).Curve(right, Edge, right, Corner).To(right, bottom - Corner).Curve(right, bottom, right - Corner, bottom)
            .To(Stub + Notch, bottom).Curve(Stub + Notch, bottom - Notch * 1.3f, Stub - Notch, bottom - Notch * 1.3f, Stub - Notch, bottom)
            .To(Corner, bottom).Curve(Edge, bottom, Edge, bottom - Corner).To(Edge, Corner).Curve(Edge, Edge, Corner, Edge).Close();
    }

    static void DrawPortrait(Painter painter, TileData tile)
    {
        DrawLand(painter, SkyOver(tile), Look.Of(tile.Color));
        // Order and places matter: the first cloud partly covers the sun, and all three stay left
        // of x 133 or right of 360, clear of the tile's picture.
        foreach (var (name, x, y, size) in new[] { ("sun", 54, 50, 70), ("cloud", 98, 72, 70), ("cloud", 406, 56, 92) })
            painter.Picture(Pictures.Picture(name), Rect.Around(new(x, y), new(size)));
        painter.Picture(Pictures.Picture(tile.Picture), Sight);
    }

    /// <summary>A trace of the picture shows through, since some fill their whole square.</summary>
    static void DrawSilhouette(Painter painter, TileData tile)
    {
        DrawLand(painter, new Brush(Color.Mix(Look.Grey, Color.White, 0.5f), Color.Mix(Look.Grey, Color.White, 0.8f)), Look.Grey);
        painter.Picture(Pictures.Picture(tile.Picture), Sight, tint: Look.DarkGrey);
        painter.Picture(Pictures.Picture(tile.Picture), Sight, alpha: 0.25f, grey: true);
    }

    /// <summary>
    /// A square of 176 in the middle of the portrait, from x 152 to 328 and from y 17 to 193.
    /// </summary>
    static Rect Sight => Rect.Around(PortraitSize / 2, new(176));

    /// <summary>
    /// Paints the sky and two ranges of hills, cut to rounded corners. The clip ends here, so what
    /// the callers paint afterwards isn't cut by it.
    /// </summary>
    static void DrawLand(Painter painter, Brush sky, Color ground)
    {
        var width = PortraitSize.X;
        var height = PortraitSize.Y;
        painter.Clip(new Rect(0, 0, width, height), PortraitRadius);
        painter.Fill(new Rect(0, 0, width, height), sky);
        // The paler range goes first, so that the nearer and darker one covers its foot.
        painter.Fill(Hills(130, 90, 175, 135), Color.Mix(ground, Color.White, 0.6f));
        painter.Fill(Hills(178, 182, 145, 168), Color.Mix(ground, Color.White, 0.25f));
        painter.EndClip();

        // The numbers are heights at x 0, 160, 320 and 480, where a smaller one lies higher. The
        // curve starts and ends at the outer two and is only drawn towards the inner two. The
        // shape then closes along the bottom edge.
        Shape Hills(float left, float first, float second, float right) =>
            new Shape().From(0, left).Curve(width / 3, first, width * 2 / 3, second, width, right).To(width, height).To(0, height).Close();
    }
}
