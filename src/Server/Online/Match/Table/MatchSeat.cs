namespace Brelta.Server;

/// <summary>One of the four places of a match, and all that the server knows of who sits there.</summary>
public sealed class MatchSeat(int index, string userId, bool isBot, int side, MatchWallet wallet)
{
    /// <summary>The place in the order of turns, which is the same for all devices.</summary>
    public int Index => index;

    public string UserId => userId;

    public bool IsBot => isBot;

    /// <summary>The seat's team: 1 or 2, and 0 where everybody plays alone.</summary>
    public int Side => side;

    /// <summary>The seat's money. Partners hold the same wallet.</summary>
    public MatchWallet Wallet => wallet;

    public int Tile { get; set; }

    public bool IsInJail { get; set; }

    /// <summary>The turns begun in jail since the arrest.</summary>
    public int JailTurn { get; set; }

    public bool IsBroke { get; set; }

    /// <summary>The place that the seat has reached; 0 until it is settled.</summary>
    public int Rank { get; set; }

    public bool IsConnected { get; set; }

    /// <summary>The player's device shows the table.</summary>
    public bool IsReady { get; set; }

    /// <summary>The player has left the match for good.</summary>
    public bool HasLeft { get; set; }

    public bool IsInAutoMode { get; set; }

    public int TurnsMissedInARow { get; set; }

    public int RerollPrice { get; set; } = MatchSettings.Shipped.FirstRerollPrice;

    /// <summary>The place and what it has brought, as the devices are told.</summary>
    public JsonObject? Result { get; set; }

    public bool KnowsResult { get; set; }

    public bool IsPlayedByServer => IsBot || IsInAutoMode || HasLeft;

    /// <summary>A person who is at the table, or may come back to it.</summary>
    public bool IsStillIn => !IsBot && !HasLeft;

    /// <summary>Whether the other seat is on the same side. A seat counts as its own partner.</summary>
    public bool IsPartnerOf(MatchSeat? other) => other?.Wallet == Wallet;

    public SeatSnapshot Snapshot => new(Wallet.Money, Tile, IsInJail, IsDisconnected: !IsBot && !IsConnected, Side, IsBroke, IsInAutoMode);
}
