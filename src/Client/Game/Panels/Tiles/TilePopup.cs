namespace Brelta.Client;

/// <summary>A popup about one tile of the board, which stays lit beside it wherever there is room.</summary>
public abstract class TilePopup : GameUIPopup
{
    /// <summary>How far the picture on a sheet looks out over its edge.</summary>
    public const float PictureAbove = 85;

    /// <summary>The seat of the person at this device.</summary>
    protected static Player? Viewer => GameManager.Instance?.thisPlayer;

    /// <summary>Null while it is closed.</summary>
    protected Tile? CurrentTile { get; set; }

    internal override Tile? Subject => CurrentTile;

    public bool IsShowing(Tile tile) => CurrentTile == tile;

    /// <summary>Whoever was deciding about their tile may have lost it meanwhile.</summary>
    public void CloseIfTileIsLost()
    {
        if (CurrentTile?.IsOwnedByPlayerOrTeammate(Viewer) == false)
            Close();
    }

    public override void Close()
    {
        CurrentTile = null;
        base.Close();
    }
}
