using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// What a seat of a match that the server runs leaves to the server.
public partial class Player
{
    /// <summary>The tile on which it waits for the server's chance card, with which it lands again.</summary>
    public Tile? pendingChanceLandingTile;

    /// <summary>The server moves the money of landings.</summary>
    public bool ShouldDeferLandingEconomyToServer => isOnline;

    /// <summary>Chance cards come from the server; the device never draws.</summary>
    public bool RequiresServerChancePreview => isOnline;

    public bool IsOrchestratedServerBot => isOnline && IsServerBot;

    /// <summary>For how many turns the seat has sat in jail, as the server counts them.</summary>
    public int authoritativeJailTurn;

    /// <summary>The server plays the seat for a person who is away.</summary>
    public bool isServerAutoModeActive;

    public static bool IsSideActionGameplayOpcode(long opCode) => opCode is OpCodes.OfferSellTile or OpCodes.CancleOffer or OpCodes.AuctionBid
        or OpCodes.AuctionGiveUp or OpCodes.BuildHouse or OpCodes.BuildHotel or OpCodes.SellDevelopment or OpCodes.PutTileInLoan
        or OpCodes.PayLoan or OpCodes.PurchaseTile or OpCodes.MatchLogAdd;

    public void RegisterPendingChanceLanding(Tile tile)
    {
        pendingChanceLandingTile = tile;
        ClearPawnMoveReadyAfterLanding();
    }

    /// <summary>The server's card for the present landing, as soon as it sent one.</summary>
    public bool TryGetAuthoritativeChancePreview([NotNullWhen(true)] out ChanceCardConfig? card)
    {
        card = null;
        return false;
    }

    /// <summary>Asks again for the roll that an auction pushed aside.</summary>
    public void TryReArmModeADicePromptAfterAuction()
    {
        if (isOnline && isThisPlayer && IsMyTurn)
            Offline_EnableTurnDice();
    }
}
