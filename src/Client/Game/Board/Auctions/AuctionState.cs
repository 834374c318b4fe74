namespace Brelta.Client;

/// <summary>The auction that is running.</summary>
public sealed class AuctionState(Tile tile, Player initiator)
{
    public Tile Tile => tile;

    /// <summary>The seat that started it, whose turn ends with the auction.</summary>
    public Player Initiator => initiator;

    /// <summary>By seat.</summary>
    public Dictionary<int, AuctionParticipant> Participants { get; } = [];

    /// <summary>The person at this device knows that they can bid, or is being called to it.</summary>
    public bool IsPersonCalled { get; set; }

    public float RemainingSeconds { get; set; } = AuctionRules.CountdownSeconds;

    public int CurrentBid { get; set; }

    /// <summary>The leading seat, -1 for none.</summary>
    public int HighBidderPlayerIndex { get; set; } = -1;

    public IEnumerable<AuctionParticipant> Ranked => AuctionRules.Ranked(Participants.Values);

    public int ActiveCount => Participants.Values.Count(participant => !participant.GaveUp);

    /// <summary>What a seat offers by raising now.</summary>
    public int NextTotal(int step) => AuctionRules.NextTotal(Participants.Values, step);

    /// <summary>
    /// Whether the seat would raise over itself or its partner. Until the server has answered a raise, it leads: it will stand above
    /// what is heard of before the answer, or be refused.
    /// </summary>
    public bool IsLedBySideOf(AuctionParticipant own) =>
        own.BidBeforeAnswer is not null || own.Player.IsSameTeamAs(Participants.GetValueOrDefault(HighBidderPlayerIndex)?.Player);

    public AuctionParticipant? ParticipantOf(Player? player) => player is null ? null : Participants.GetValueOrDefault(player.id);

    public void SyncCurrentBidFromParticipants()
    {
        var leader = AuctionRules.Leader(Participants.Values);
        CurrentBid = leader?.Bid ?? 0;
        HighBidderPlayerIndex = leader?.Player.id ?? -1;
    }

    /// <summary>Who wins now and for how much: the high bidder, else the best of those who stayed.</summary>
    public (AuctionParticipant? Winner, int Bid) EvaluateWinner()
    {
        if (Participants.GetValueOrDefault(HighBidderPlayerIndex) is { GaveUp: false } high)
            return (high, CurrentBid < 1 ? high.Bid : CurrentBid);
        var leader = AuctionRules.Leader(Participants.Values);
        return (leader, leader?.Bid ?? 0);
    }
}
