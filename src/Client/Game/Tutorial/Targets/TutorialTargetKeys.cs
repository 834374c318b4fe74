namespace Brelta.Client;

/// <summary>What the steps of the tutorial can point at.</summary>
public static class TutorialTargetKeys
{
    public const string BuyPanelHighlight = "BuyPanel.Highlight";
    public const string BuyPanelBuyButton = "BuyPanel.BuyButton";
    public const string RentPanelFacts = "RentPanel.Facts";
    public const string RentPanelPayButton = "RentPanel.PayButton";
    public const string OwnedTileFacts = "OwnedTile.Facts";
    public const string OwnedTileSellButton = "OwnedTile.SellButton";
    public const string OwnedTileBuildButton = "OwnedTile.BuildButton";
    public const string BuildPanelBuildButton = "BuildPanel.BuildButton";
    public const string BuildPanelCost = "BuildPanel.Cost";
    public const string BuildPanelGain = "BuildPanel.Gain";
    public const string OfferPanelPrice = "OfferPanel.Price";
    public const string OfferPanelConfirm = "OfferPanel.Confirm";
    public const string BreakJailTryChance = "BreakJail.TryChance";
    public const string PlayerDisplayFirstPlayer = "PlayerDisplay.FirstPlayer";

    public const string ChancePanelCard = "ChancePanel.Card";

    /// <summary>The player's die, while it waits for a tap.</summary>
    public const string Dice = "Board.Dice";

    /// <summary>The player's die, whatever it does.</summary>
    public const string RolledDice = "Board.RolledDice";

    /// <summary>The tile to which the roll leads.</summary>
    public const string Destination = "Board.Destination";

    public const string Go = "Board.Go";

    /// <summary>The player's pawn, while it waits for a tap.</summary>
    public const string Pawn = "Board.Pawn";

    /// <summary>The tile on which something has just happened.</summary>
    public const string Tile = "Board.Tile";

    /// <summary>The pawns on the tile on which something has just happened.</summary>
    public const string TilePawns = "Board.TilePawns";
}
