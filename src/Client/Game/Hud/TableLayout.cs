using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Where the parts of the table stand on a canvas. Upright, the cards are above and below the board; in a wide window they
/// are beside it, and the board takes the height. Parts are magnified, never laid out anew, so nothing that moves in
/// them notices a change of the window.
/// </summary>
public sealed class TableLayout
{
    public const float BoardSize = 1020;

    /// <summary>The board with its frame, and what pawns and their names reach out over it.</summary>
    const float BoardRoom = 1084;

    /// <summary>Where the menu above the table ends.</summary>
    const float MenuBottom = 112;

    /// <summary>With this much room beside the board, the menu and its banners fit there.</summary>
    const float MenuWidth = 900;

    const float Margin = 28;
    const float Foot = 32;

    /// <summary>Between the board and the cards. Taller windows have more room above and below, never between them.</summary>
    const float Gap = 48;

    const float MinSide = PlayerDisplay.CardWidth + 2 * Margin;

    /// <summary>What the controls at either end of their row need.</summary>
    const float ControlsSide = 590;

    /// <summary>The least magnification for which it is worth spreading over a wide window.</summary>
    const float MinGain = 1.1f;

    static readonly Vector2 card = new(PlayerDisplay.CardWidth, PlayerDisplay.CardHeight);

    /// <summary>A part's middle, its size in its own units, and how much it is magnified.</summary>
    public readonly record struct Spot(Vector2 Middle, Vector2 Size, float Zoom = 1);

    public TableLayout(Vector2 canvas)
    {
        var top = (canvas.X - canvas.Y) / 2 >= MenuWidth ? 0 : MenuBottom;
        var zoom = Math.Min(canvas.Y - top, canvas.X - 2 * MinSide) / BoardRoom;
        (Board, Cards, Controls) = zoom >= MinGain ? Wide(canvas, top, zoom) : Upright(canvas);
    }

    public Spot Board { get; }

    /// <summary>Clockwise from the lower left.</summary>
    public IReadOnlyList<Spot> Cards { get; }

    public Spot Controls { get; }

    static (Spot, Spot[], Spot) Upright(Vector2 canvas)
    {
        var controlsTop = canvas.Y - Foot - ThisPlayerUI.ControlsHeight;
        var middle = new Vector2(canvas.X / 2, (MenuBottom + controlsTop - Gap) / 2);
        var width = Host.CanvasWidth - 2 * Margin;
        return (
            new Spot(middle, new Vector2(BoardSize)),
            Around(middle, new Vector2((width - card.X) / 2, BoardSize / 2 + Gap + card.Y / 2), 1),
            ControlsRow(canvas, width, 1));
    }

    static (Spot, Spot[], Spot) Wide(Vector2 canvas, float top, float zoom)
    {
        var middle = new Vector2(canvas.X / 2, (top + canvas.Y) / 2);
        var side = (canvas.X - BoardRoom * zoom) / 2;
        var cardZoom = Math.Min(zoom, side / MinSide);
        var controlsZoom = Math.Min(cardZoom, side / ControlsSide);
        var away = new Vector2(BoardRoom / 2 * zoom + (card.X + Margin) / 2 * cardZoom, BoardSize * zoom * 0.22f);
        return (
            new Spot(middle, new Vector2(BoardSize), zoom),
            Around(middle, away, cardZoom),
            ControlsRow(canvas, Math.Min(canvas.X - 2 * Margin, BoardRoom * zoom + 2 * ControlsSide * controlsZoom), controlsZoom));
    }

    static Spot[] Around(Vector2 middle, Vector2 away, float zoom) =>
        [.. new Vector2[] { new(-1, 1), new(-1, -1), new(1, -1), new(1, 1) }.Select(way => new Spot(middle + way * away, card, zoom))];

    static Spot ControlsRow(Vector2 canvas, float width, float zoom) => new(
        new Vector2(canvas.X / 2, canvas.Y - Foot - ThisPlayerUI.ControlsHeight * zoom / 2), new Vector2(width / zoom, ThisPlayerUI.ControlsHeight), zoom);
}
