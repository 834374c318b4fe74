namespace Brelta.Server;

// What a match tells, of bots too. A listener can answer with LiveMatch.SendFeedback. Rewards are told by MatchRewarded.

/// <summary>The fees are paid, and the first message is about to leave. Listeners may add to its <c>game_data</c>.</summary>
public sealed record MatchStarting(LiveMatch Match, JsonObject GameData);

/// <summary>A pawn has ended its walk, by die or by card.</summary>
public sealed record PawnLanded(LiveMatch Match, MatchSeat Seat, MatchTile Tile);

/// <summary>The pawn sets off by a roll, which no other can replace any more.</summary>
public sealed record DieAccepted(LiveMatch Match, MatchSeat Seat, int Face);

/// <summary>The pawn sets off on a way over Go.</summary>
public sealed record PassedGo(LiveMatch Match, MatchSeat Seat);

public sealed record TileBought(LiveMatch Match, MatchSeat Seat, MatchTile Tile, int Price, TileBought.Way By)
{
    public enum Way { Landing, Auction, Offer }
}

public sealed record Built(LiveMatch Match, MatchSeat Seat, MatchTile Tile, bool IsHotel);

/// <summary>A person goes for good. What a listener sends is the last that reaches them.</summary>
public sealed record SeatLeft(LiveMatch Match, MatchSeat Seat);

/// <summary>It was played out, given up before its start, or left by everybody.</summary>
public sealed record MatchEnded(LiveMatch Match);
