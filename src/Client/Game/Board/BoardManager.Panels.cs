namespace Brelta.Client;

// The popups in which tiles are shown and decided on. Each is made when it is first asked for, and may be missing.
public partial class BoardManager
{
    public TileDetailBoughtPanel? tileDetailBoughtPanel => GameUICache.GetOrLoadSync<TileDetailBoughtPanel>();
    public TileLoanPanel? tileLoanPanel => GameUICache.GetOrLoadSync<TileLoanPanel>();
    public TileDetailUnBoughtPanel? tileDetailUnBoughtPanel => GameUICache.GetOrLoadSync<TileDetailUnBoughtPanel>();
    public TileLandBoughtPanel? tileLandBoughtPanel => GameUICache.GetOrLoadSync<TileLandBoughtPanel>();
    public TileColorSetPanel? tileColorSetPanel => GameUICache.GetOrLoadSync<TileColorSetPanel>();
    public OfferPanel? offerPanel => GameUICache.GetOrLoadSync<OfferPanel>();

    [Spare]
    public JailPanel? jailPanel => GameUICache.GetOrLoadSync<JailPanel>();

    [Spare]
    public TileLandUnBoughtPanel? tileLandUnBoughtPanel => GameUICache.GetOrLoadSync<TileLandUnBoughtPanel>();

    [Spare]
    public TileTaxPanel? tileTaxPanel => GameUICache.GetOrLoadSync<TileTaxPanel>();

    /// <summary>When the cards were last looked at, the player lacked money for a debt.</summary>
    bool isRaisingMoney;

    /// <summary>The popup if it is on the screen. Looking never makes one.</summary>
    static T? Open<T>() where T : GameUIPopup => GameUICache.TryGet<T>(out var panel) && panel.IsOpen ? panel : null;

    /// <summary>A landing is being decided: dice and turns wait.</summary>
    public bool HasInteractiveLandingPanelsOpen =>
        Open<TileLandUnBoughtPanel>() is not null || Open<TileLandBoughtPanel>() is not null || Open<TileTaxPanel>() is not null
        || Open<JailPanel>() is not null || Open<BreakJail>() is not null || chanceCardManager.IsLandingChancePanelOpen;

    public bool HasTileDetailPanelsOpen => Open<TileDetailUnBoughtPanel>() is not null || Open<TileDetailBoughtPanel>() is not null;

    public bool IsCovered => GameUICache.PopupOver(this) is not null;

    public void DismissTileDetailPanelsIfOpen()
    {
        GameUICache.CloseIfOpen<TileDetailUnBoughtPanel>();
        GameUICache.CloseIfOpen<TileDetailBoughtPanel>();
    }

    /// <summary>Closes the panels in which an owner sets a price, builds or takes a loan, even while they wait for an answer.</summary>
    public void CloseOwnersPanels()
    {
        GameUICache.CloseIfOpen<OfferPanel>();
        GameUICache.CloseTileLoanPanel();
        Open<TileColorSetPanel>()?.StopWaiting();
        GameUICache.CloseIfOpen<TileColorSetPanel>();
    }

    /// <summary>
    /// The tile has another holder or price, or an offer has come or gone: whoever has its card open sees it as if it were opened now.
    /// </summary>
    public void RefreshTileDetailsIfShowing(int tileId)
    {
        if (GetTileById(tileId) is not { } tile)
            return;
        if (tile.IsOwnedForLanding && Open<TileDetailUnBoughtPanel>() is { } free && free.IsShowing(tile))
        {
            free.Close();
            tileDetailBoughtPanel?.ShowTile(tile);
        }
        else if (!tile.IsOwnedForLanding && Open<TileDetailBoughtPanel>()?.IsShowing(tile) == true)
        {
            // A tile that changes hands is free for a moment.
            After(0, () => ShowAsFree(tile), ClockKind.Real);
        }

        RefreshRentPanel();
    }

    void ShowAsFree(Tile tile)
    {
        if (tile.IsOwnedForLanding || Open<TileDetailBoughtPanel>() is not { IsMarketplaceBuyPending: false } held || !held.IsShowing(tile))
            return;
        held.Close();
        tileDetailUnBoughtPanel?.ShowTile(tile);
    }

    /// <summary>The player's money has changed, or what can be made of their tiles.</summary>
    public event Action<Player>? MeansChanged;

    /// <summary>The player's money has changed, and with it what the open cards refuse.</summary>
    public void RefreshPanelsForMoney(Player own)
    {
        foreach (var card in GameUICache.OpenCards.ToArray())
            card.RefreshForMoney();
        CloseWhatRaisedMoney();
        if (Open<TileColorSetPanel>()?.Color is { } color)
            RefreshColorSetPanel(color, own);
        MeansChanged?.Invoke(own);
    }

    /// <summary>Once the money for a debt is there, or was taken, the next press would sell a house too many.</summary>
    void CloseWhatRaisedMoney()
    {
        var wasRaisingMoney = isRaisingMoney;
        isRaisingMoney = gameManager?.thisPlayer is { HasToRaiseMoney: true };
        if (wasRaisingMoney && !isRaisingMoney)
            CloseOwnersPanels();
    }

    [Spare]
    public void RefreshTileDetailBoughtIfShowing(int tileId) => Open<TileDetailBoughtPanel>()?.RefreshIfShowingTile(tileId);

    /// <summary>
    /// Every card that lies open about a tile shows how things stand now. Whoever buys, builds or borrows also changes what other tiles
    /// cost and permit. A card that has asked the server for something waits for the answer.
    /// </summary>
    public void RefreshRentPanel()
    {
        Open<TileDetailUnBoughtPanel>()?.RefreshCurrentTileDisplayIfOpen();
        Open<TileDetailBoughtPanel>()?.RefreshCurrentTileDisplayIfOpen();
        Open<TileLandUnBoughtPanel>()?.RefreshCurrentTileDisplayIfOpen();
        Open<TileLandBoughtPanel>()?.RefreshCurrentTileDisplayIfOpen();
        Open<OfferPanel>()?.CloseIfTileIsLost();
        Open<TileLoanPanel>()?.RefreshIfOpen();
        if (gameManager?.thisPlayer is { } own)
            RefreshPanelsForMoney(own);
    }

    /// <summary>The hint of the tourism event depends on whether the tile was visited.</summary>
    public void RefreshIranTourismTileHintsIfShowing(int tileId)
    {
        Open<TileDetailUnBoughtPanel>()?.RefreshIfShowingTile(tileId);
        Open<TileDetailBoughtPanel>()?.RefreshIfShowingTile(tileId);
        Open<TileLandUnBoughtPanel>()?.RefreshIfShowingTile(tileId);
    }

    public void RefreshOpenTilePanelsForBankRentRule() => RefreshRentPanel();

    public void CloseTileAndOfferPanelsOnGameOver()
    {
        Open<TileDetailBoughtPanel>()?.CloseWithOfferPanel();
        CloseOwnersPanels();
        GameUICache.CloseIfOpen<TileDetailUnBoughtPanel>();
        GameUICache.CloseIfOpen<TileLandUnBoughtPanel>();
        GameUICache.CloseIfOpen<TileLandBoughtPanel>();
        GameUICache.CloseIfOpen<TileTaxPanel>();
        GameUICache.CloseIfOpen<JailPanel>();
    }
}
