namespace Brelta.Client;

// What happens when a pawn comes to rest here. The tile chooses, by its kind and by who plays the seat, between a
// decision panel, a delayed or immediate action, and leaving it to the server. Every landing also settles what becomes
// of the turn when its time runs out: Player.uncompletedAction.
public partial class Tile
{
    const float JailPanelSeconds = 3;

    /// <summary>The kind of seat, as far as landing is concerned.</summary>
    public enum LandOnMode
    {
        AutoPlay = 0,
        SkipInteractivePanels = 1,
        PlayableHuman = 2,
        Bot = 3,

        /// <summary>Played on another device.</summary>
        Other = 4,
    }

    public void LandOnTile(Player player, bool skipInteractiveLandingPanels = false)
    {
        var mode = ResolveLandOnMode(player, skipInteractiveLandingPanels);
        switch (GetTileType())
        {
            case TileType.Street or TileType.TrainStation:
                LandOnPropertyTile(player, mode);
                break;
            case TileType.PublicService:
                LandOnPublicServiceTile(player, mode);
                break;
            case TileType.Chance:
                LandOnChanceTile(player, mode);
                break;
            case TileType.Tax:
                LandOnTaxTile(player, mode);
                break;
            case TileType.GoToJail:
                LandOnGoToJailTile(player, mode);
                break;
            default:
                LandOnNeutralTile(player, mode);
                break;
        }
    }

    public static LandOnMode ResolveLandOnMode(Player player, bool skipInteractiveLandingPanels)
    {
        if (player.isServerAutoModeActive)
            return LandOnMode.SkipInteractivePanels;
        if (player.isAutoPlayActive)
            return LandOnMode.AutoPlay;
        if (skipInteractiveLandingPanels)
            return LandOnMode.SkipInteractivePanels;
        if (player.isPlayablePlayer)
            return LandOnMode.PlayableHuman;
        return player.IsBot ? LandOnMode.Bot : LandOnMode.Other;
    }

    void LandOnTaxTile(Player player, LandOnMode mode)
    {
        void Pay() => player.PayTax(GetId());
        player.SetUnCompletedAction(Pay);
        switch (mode)
        {
            case LandOnMode.AutoPlay:
                player.AutoPlay(Pay);
                break;
            case LandOnMode.Bot:
                player.BotPlay(Pay);
                break;
            case LandOnMode.PlayableHuman when player.IsMyTurn:
                player.PrepareInteractiveLandingPanelTurnTimer();
                OpenLandingPanel<TileTaxPanel>(player, panel => panel.LandOnTile(this, Pay));
                break;
            case LandOnMode.SkipInteractivePanels when player.ShouldDeferLandingEconomyToServer:
                DeferOrchestratedLandingEconomyToServer(player);
                break;
            case LandOnMode.PlayableHuman or LandOnMode.SkipInteractivePanels:
                Pay();
                break;
        }
    }

    void LandOnGoToJailTile(Player player, LandOnMode mode)
    {
        player.SetUnCompletedAction(player.OnLandOnGoToJail);
        if (player.IsOrchestratedServerBot)
            player.OnLandOnGoToJail();
        else if (player is { isThisPlayer: true, isPlayablePlayer: true, IsMyTurn: true } || mode == LandOnMode.PlayableHuman)
            OpenLandingPanel<JailPanel>(player, panel => panel.LandOnTile(player.OnLandOnGoToJail, JailPanelSeconds), otherwise: player.OnLandOnGoToJail);
        else if (mode == LandOnMode.AutoPlay)
            player.AutoPlay(player.OnLandOnGoToJail);
        else if (mode == LandOnMode.Bot)
            player.BotPlay(player.OnLandOnGoToJail);
        else
            player.OnLandOnGoToJail();
    }

    /// <summary>Ends the turn on a tile where nothing happens. Go is one: it pays when a pawn steps on it, not for staying there.</summary>
    void LandOnNeutralTile(Player player, LandOnMode mode)
    {
        player.SetUnCompletedAction(null);
        switch (mode)
        {
            case LandOnMode.AutoPlay:
                player.AutoPlay(player.EndMyTurn);
                break;
            case LandOnMode.Bot:
                player.BotPlay(player.EndMyTurn);
                break;
            case LandOnMode.PlayableHuman:
                if (GetTileType() == TileType.Jail)
                    TutorialManager.instance?.TriggerStep(StepType.SeeJail, this);
                player.EndMyTurn();
                break;
        }
    }

    /// <summary>The server moves the money of this landing.</summary>
    static void DeferOrchestratedLandingEconomyToServer(Player player) => player.SetUnCompletedAction(null);

    /// <summary>
    /// Opens a decision. A panel that has to be made first opens as soon as it is there, if the seat still stands here and
    /// has its turn; until then the turn's time runs on and settles the landing.
    /// </summary>
    /// <param name="otherwise">For a panel that only tells and decides nothing: what follows without it.</param>
    void OpenLandingPanel<T>(Player player, Action<T> open, Action? otherwise = null) where T : GameUIPopup
    {
        if (GameUICache.GetOrLoadSync<T>() is { } panel)
            open(panel);
        else
            Run(OpenLater);

        async Task OpenLater()
        {
            var late = await GameUICache.GetOrLoadAsync<T>();
            if (late is not null && player.IsMyTurn && player.pawn.finalTile == this)
                open(late);
            else
                otherwise?.Invoke();
        }
    }

    /// <summary>Draws whether an automated seat does something that happens so many times in a hundred.</summary>
    static bool Happens(int percentage) => Host.Random.Next(100) < percentage;

    /// <summary>A pawn touches the tile, in passing or to stay.</summary>
    public void StepOn(Player player, float delay)
    {
        if (tileUI is not null || GetTileType() == TileType.Go)
            After(delay, () => Step(player), ClockKind.Real);
    }

    void Step(Player player)
    {
        tileUI?.PlayStep(player.config.playerColorType);
        if (GetTileType() == TileType.Go)
            player.OnLandOnGo();
    }

    /// <summary>Whether the landing opens a decision, for which the seat's clock starts in step with the server's.</summary>
    public bool ShouldMirrorTurnTimerAfterLanding(Player? player) => player is not null && GetTileType() switch
    {
        TileType.Chance or TileType.Tax => true,
        _ when !IsPurchasable => false,
        _ => !HasOwner || (!IsInLoan && IsTileOwnedByOpponentOf(player)),
    };

    /// <summary>How gladly the die of the tutorial leads a player here: never to what might ruin them.</summary>
    public int GetTutorialLandingWeight(Player player) => GetTileType() switch
    {
        _ when !player.CanSpendMoney(GetHighestCost(player)) => 0,
        TileType.Chance => 5,
        TileType.Tax => 2,
        TileType.GoToJail => 0,
        _ when IsPurchasable && IsTileOwnedByOpponentOf(player) => 1,
        _ => 20,
    };

    /// <summary>The most that a landing here can take from a player.</summary>
    int GetHighestCost(Player player) => GetTileType() == TileType.Chance ? ChanceCardManager.Catalog.Max(card => GetCost(card, player)) : GetCost(player);

    int GetCost(ChanceCardData card, Player player) => card.Type switch
    {
        ChanceType.GiveMoney => card.Value,
        ChanceType.Move => boardManager!.GetNextSixTiles(this)[card.Value - 1].GetCost(player),
        _ => 0,
    };

    /// <summary>The tax or the highest rent that a player would owe here now.</summary>
    public int GetCost(Player player) => GetTileType() switch
    {
        TileType.Tax => GetPrice(),
        _ when !IsPurchasable || IsInLoan || !IsTileOwnedByOpponentOf(player) => 0,
        TileType.PublicService => GetPublicServiceRentForDiceRoll(6),
        _ => Player.RentNow(this),
    };
}
