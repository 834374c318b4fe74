namespace Brelta.Server;

/// <summary>One of the four places of a match, and all that the server knows of who sits there.</summary>
public sealed class MatchSeat(int index, string userId, bool isBot, int side, MatchWallet wallet)
{
    /// <summary>The place in the order of turns, which is the same for all devices.</summary>
    public int Index => index;

    public string UserId => userId;

    public bool IsBot => isBot;

    /// <summary>1 or 2 in a match of teams, else 0.</summary>
    public int Side => side;

    /// <summary>Partners hold the same one.</summary>
    public MatchWallet Wallet => wallet;

    public int Tile { get; set; }

    public bool IsInJail { get; set; }

    /// <summary>The turns begun in jail since the arrest.</summary>
    public int JailTurn { get; set; }

    public bool IsBroke { get; set; }

    /// <summary>0 until the place is settled.</summary>
    public int Rank { get; set; }

    public bool IsConnected { get; set; }

    /// <summary>The device shows the table.</summary>
    public bool IsReady { get; set; }

    /// <summary>For good.</summary>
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

    /// <summary>True of the seat itself too.</summary>
    public bool IsPartnerOf(MatchSeat? other) => other?.Wallet == Wallet;

    public SeatSnapshot Snapshot => new(Wallet.Money, Tile, IsInJail, IsDisconnected: !IsBot && !IsConnected, Side, IsBroke, IsInAutoMode);
}
