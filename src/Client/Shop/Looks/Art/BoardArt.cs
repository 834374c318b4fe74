/*
 * Draws a board for the shop in two ways: as a small ring of tiles around its field, or as its
 * background with three buttons over the lower edge. DrawField is shared with the match, so the
 * motif there keeps its proportion to the area. All sizes are in units of a square with sides of
 * 280.
 */
using System.Numerics;

namespace Brelta.Client;

static class BoardArt
{
    public const float Side = 280;

    /// <summary>
    /// The extra 40 hold the buttons: centred at 276 and 74 high, they reach down to 313, and their
    /// shifted edge to 319.
    /// </summary>
    public static readonly Vector2 SizeWithButtons = new(Side, Side + 40);

    static readonly TileColor[] groups = [TileColor.Brown, TileColor.Cyan, TileColor.Pink, TileColor.Blue, TileColor.Orange, TileColor.Green, TileColor.Purple];

    /// <summary>What lies inside the ring of tiles, in a match as in the shop.</summary>
    public static void DrawField(Painter painter, BoardConfig board, Rect area, float radius)
    {
        // Motifs paints beyond the area, so the clip has to surround it and be ended afterwards.
        painter.Clip(area, radius);
        painter.Fill(area, board.Field);
        Motifs.Draw(painter, board.motif, area, area.Width / 11, board.Frame.Top.Fade(0.1f));
        painter.EndClip();
    }

    public static void DrawMiniature(Painter painter, BoardConfig board)
    {
        const int TilesAcross = 7;
        // Seven tiles and two margins fill the side exactly: 7 * 36 + 2 * 14 = 280.
        const float Tile = 36, Margin = 14;
        var area = new Rect(0, 0, Side, Side);
        painter.Fill(area, board.Frame, 26);
        painter.Outline(area, Color.White.Fade(0.35f), 3, 26);
        // The field starts at 12, two units outside the ring at 14, so it also shows in the gaps
        // between the tiles, which are drawn later.
        DrawField(painter, board, area.Grown(-Margin + 2), 14);
        painter.Outline(Shape.Star(area.Center, 8, 78, 60), Color.White.Fade(0.8f), 3);
        if (board.middleBackgroundSprite is { } emblem)
            painter.Picture(emblem, Rect.Around(area.Center, new Vector2(92)));
        for (var i = 0; i < TilesAcross * TilesAcross; i++)
        {
            var (row, column) = Math.DivRem(i, TilesAcross);
            // Skips the inside: of the 49 places, the 24 with a row or column of 0 or 6 remain.
            if (row % (TilesAcross - 1) != 0 && column % (TilesAcross - 1) != 0)
                continue;
            var tile = new Rect(Margin + column * Tile, Margin + row * Tile, Tile, Tile).Grown(-1.5f);
            painter.Fill(tile, Look.Cream, 6);
            // Columns share a colour in pairs and each row moves on by one. The top row runs 0, 0,
            // 1, 1, 2, 2, 3, and row 6 starts with 6, 6 and then wraps to 0.
            painter.Fill(tile.Grown(-10), Look.Of(groups[(column / 2 + row) % groups.Length]), 4);
        }
    }

    public static void DrawWithButtons(Painter painter, BoardConfig board)
    {
        painter.Picture(board.backgroundSprite, new Rect(0, 0, Side, Side));
        DrawButton(-1, board.voiceIconSprite, Tone.Grey, Color.White);
        DrawButton(0, board.chatIconSprite, Tone.Gold, null);
        DrawButton(1, board.stickerIconSprite, Tone.Blue, null);

        void DrawButton(int place, Picture icon, Tone usual, Color? tint)
        {
            // A board with its own button tone uses it for all three; otherwise each button keeps
            // its usual one.
            var tone = board.Buttons ?? usual;
            // Places -1, 0 and 1 put the centres at 56, 140 and 224, which leaves 10 between
            // buttons.
            var button = Rect.Around(new Vector2(Side / 2 + place * 84, Side - 4), new Vector2(74));
            painter.Fill(button.MovedBy(new Vector2(0, 6)), tone.Edge, 24);
            painter.Fill(button, tone.Body, 24);
            painter.Picture(icon, button.Grown(-13), tint);
        }
    }
}
