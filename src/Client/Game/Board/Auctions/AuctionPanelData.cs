namespace Brelta.Client;

/// <summary>Everything the auction panel shows at one moment.</summary>
public sealed record AuctionPanelData
{
    public required Tile Tile { get; init; }

    public required string TileName { get; init; }

    /// <summary>The name of the tile's picture.</summary>
    [Spare]
    public required string TileSprite { get; init; }

    [Spare]
    public TileColor TileColor { get; init; }

    public int TilePrice { get; init; }

    public float RemainingSeconds { get; init; }

    public int HighestBid { get; init; }

    /// <summary>The leading seat, -1 for none.</summary>
    [Spare]
    public int HighBidderPlayerIndex { get; init; } = -1;

    /// <summary>The best bid first, then those who gave up.</summary>
    public IReadOnlyList<AuctionParticipantViewData> Participants { get; init; } = [];

    /// <summary>What the person at this device has; null when they take no part.</summary>
    public int? OwnMoney { get; init; }

    /// <summary>What they would offer with the next press.</summary>
    public int? NextBid { get; init; }

    public bool CanBid { get; init; }

    public bool CanGiveUp { get; init; }

    public string? BidDisabledReason { get; init; }

    public string? GiveUpDisabledReason { get; init; }

    [Spare]
    public bool LocalHasGivenUp { get; init; }
}

/// <summary>One row of the auction panel.</summary>
public sealed record AuctionParticipantViewData(string PlayerName, int PlayerIndex, int Bid, bool GaveUp, bool IsLocalPlayer, PlayerColorType Color);
