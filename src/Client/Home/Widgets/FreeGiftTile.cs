/*
 * Adds a lit and an unlit state to a HomeTile; the IsLit setter switches sparkles and icon, and
 * Draw puts the glow beneath the tile.
 */
namespace Brelta.Client;

/// <summary>The gift that glows while something of today is left to take.</summary>
public sealed class FreeGiftTile : HomeTile
{
    readonly Image sparkles = new("sparkles") { Floats = true, Place = Place.TopEnd(62, 62, -18, -20) };

    public FreeGiftTile() : base("home.tile_gift", "gift", Reward)
    {
        Add(sparkles);
        // The flag is false already, but the setter must run to hide the sparkles and grey the
        // icon.
        IsLit = false;
    }

    public bool IsLit
    {
        get;
        set
        {
            field = value;
            sparkles.Active = value;
            Icon.Grey = !value;
            Icon.Alpha = value ? 1 : 0.7f;
            Redraw();
        }
    }

    protected override void Draw(Painter painter)
    {
        if (IsLit)
            painter.Shadow(Area.Grown(8), 46, 26, Look.Gold);
        base.Draw(painter);
    }
}
