using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A seat's pawn. It walks tile by tile, says where it has arrived, shrinks to share a tile with others, and asks to be
/// tapped while the person at the device decides.
/// </summary>
public partial class Pawn : Node
{
    const float Diameter = 88;
    const float bounceAmount = 0.1f;
    const double bounceDuration = 0.4;
    const string ScaleMotion = "scale";
    const int WalkingLayer = 4;
    const float TouchRadius = 56;

    public Player? player;

    /// <summary>Where it stands. During a walk still the tile it left.</summary>
    public Tile? finalTile;

    float baseScale = 1;
    Tween? bounceTween;

    public Pawn() => (Place, Blocks) = (Place.Center(Diameter, Diameter), true);

    public void Initialize(Player seat) => player = seat;

    public Player? GetOwnerPlayer() => player;

    public Tile? GetFinalTile() => finalTile;

    /// <summary>0 while it stands nowhere.</summary>
    public int GetFianlTileId() => finalTile?.GetId() ?? 0;

    /// <summary>Stands on a tile, for good or in passing.</summary>
    public void SetTile(Tile tile, bool isfinal)
    {
        if (isfinal)
            finalTile = tile;
        tile.MoveToTile(this, isfinal);
    }

    public void DisownPreTile()
    {
        if (finalTile is { } tile)
            tile.DisOwnPawn(this);
        else
            SetScale(1);
    }

    /// <summary>Leaves its tile and stays on the screen where it is, in front of the others.</summary>
    void LeaveTile()
    {
        SetActivateBounce(false);
        DisownPreTile();
        if (finalTile?.container.Parent is { } aboveAllTiles)
            MoveUnder(aboveAllTiles, keepOnScreen: true);
        SetLayerIndex(WalkingLayer);
        PlaceName();
    }

    /// <summary>The more pawns share a tile, the smaller each, but never too small to be found.</summary>
    public void SetScale(int pawnsOnTile)
    {
        var scale = Math.Clamp(1 - 0.125f * (pawnsOnTile - 1), 0.75f, 1);
        if (scale == baseScale)
            return;
        baseScale = scale;
        Host.Tweens.Kill(this, ScaleMotion);
        if (bounceTween is null)
            this.ScaleTo(scale, 0.2).Named(ScaleMotion);
    }

    public void RefreshScaleFromOccupancy() => finalTile?.RefreshPawnScales();

    /// <summary>Swells and shines while it waits for a tap, which it takes only from a person at this device.</summary>
    public void SetActivateBounce(bool isActive)
    {
        if (isActive == bounceTween is not null)
            return;
        Redraw();
        SetClickActive(isActive && player is { isPlayablePlayer: true });
        if (isActive)
        {
            bounceTween = Tween.Value(this, 0, bounceAmount, bounceDuration, grown => Scale = new Vector2(baseScale * (1 + grown)), Ease.InOutSine)
                .Repeat(how: Loop.Yoyo);
            return;
        }

        bounceTween?.Kill();
        bounceTween = null;
        Scale = new Vector2(baseScale);
    }

    void SetClickActive(bool active) => Pressed = active ? player!.BeginPredictivePawnMove : null;

    /// <summary>
    /// A finger finds it however small it stands among others. In its person's turn it also takes the presses that come before it can walk:
    /// they aren't meant for the tile behind it.
    /// </summary>
    protected override bool Covers(Vector2 point) =>
        player is { isPlayablePlayer: true, IsMyTurn: true } && Vector2.Distance(point, Area.Center) * Scale.X <= TouchRadius;

    /// <summary>Among pawns on one tile, later ones stand in front.</summary>
    public void SetLayerIndex(int index) => Layer = index;
}
