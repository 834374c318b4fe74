namespace Brelta.Client;

/// <summary>One place in the ranking with which an auction ended.</summary>
public sealed record AuctionResolvedParticipant(string UserId, int Bid, bool GaveUp);
