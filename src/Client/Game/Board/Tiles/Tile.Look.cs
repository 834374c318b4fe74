namespace Brelta.Client;

public partial class Tile
{
    /// <summary>Null in a match that nobody watches.</summary>
    public TileDisplay? tileUI;

    bool jailBarsLocked;

    public void SetAvtiveShowingDestination(bool isActive, PlayerColorType color) => tileUI?.ShowDestination(isActive, color);

    public void SetJailLocked(bool isLocked)
    {
        if (GetTileType() != TileType.Jail || jailBarsLocked == isLocked)
            return;
        jailBarsLocked = isLocked;
        tileUI?.SetJailBars(isLocked);
    }

    public void UpdateJailAnimation()
    {
        if (GetTileType() == TileType.Jail)
            boardManager?.UpdateJailTileAnimation();
    }

    /// <summary>Puts the tile above the popups, while one of them shows it.</summary>
    public void BringVisualToFront() => tileUI?.SetBroughtToFront(true);

    public void RestoreVisualOrder() => tileUI?.SetBroughtToFront(false);
}
