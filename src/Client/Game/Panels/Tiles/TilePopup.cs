namespace Brelta.Client;

/// <summary>A popup about one tile of the board, which stays lit beside it wherever there is room.</summary>
public abstract class TilePopup : GameUIPopup
{
    /// <summary>How far the picture on a sheet looks out over its edge.</summary>
    public const float PictureAbove = 85;

    /// <summary>The seat of the person at this device.</summary>
    protected static Player? Viewer => GameManager.Instance?.thisPlayer;

    /// <summary>Null while it is closed.</summary>
    protected Tile? CurrentTile { get; private set; }

    public bool IsShowing(Tile tile) => CurrentTile == tile;

    /// <summary>Whoever was deciding about their tile may have lost it meanwhile.</summary>
    public void CloseIfTileIsLost()
    {
        if (CurrentTile?.IsOwnedByPlayerOrTeammate(Viewer) == false)
            Close();
    }

    protected void Light(Tile tile)
    {
        if (CurrentTile != tile)
            CurrentTile?.RestoreVisualOrder();
        CurrentTile = tile;
    }

    public override void Open()
    {
        base.Open();
        StandBesideTile();
    }

    protected override void OnResized() => After(0, StandBesideTile, ClockKind.Real);

    void StandBesideTile()
    {
        if (CurrentTile is not { tileUI: { } look, boardManager: { } board } tile)
            return;
        // A lit tile lies above all popups: neither that of a popup behind nor one without room beside this card may stay so.
        foreach (var other in board.tiles.Where(other => other != tile))
            other.RestoreVisualOrder();
        if (frame!.KeepClearOf(tile.ScreenRect, PictureAbove))
            tile.BringVisualToFront();
        else
            tile.RestoreVisualOrder();
        look.FollowTile();
    }

    public override void Close()
    {
        CurrentTile?.RestoreVisualOrder();
        CurrentTile = null;
        base.Close();
    }
}
