/*
 * Starts the match once every seat is a bot or connected and the host admits the players;
 * otherwise it is called off. The start picks the auction tiles, sets a time limit for getting
 * ready and sends the table to the devices. The first turn follows when the seats still in have
 * reported through ListOffers, or when the limit runs out.
 */
namespace Brelta.Server;

// From the found match to its first turn.
public sealed partial class LiveMatch
{
    /// <summary>The fees are paid, and the players know of each other.</summary>
    public bool HasStarted { get; private set; }

    void StartWhenAllHaveJoined()
    {
        // May be called at each arrival: it does nothing while a person is missing or after the
        // start.
        if (HasStarted || !Seats.All(seat => seat.IsBot || seat.IsConnected))
            return;
        if (host.Admit() is not { } players)
        {
            GiveUp();
            return;
        }

        HasStarted = true;
        var free = Board.Tiles.Where(tile => tile.IsFree).ToArray();
        random.Shuffle(free);
        // The upper bound of Next is exclusive, hence the + 1: limits of 2 and 4 would give 2, 3
        // or 4 tiles. The marks must be set before gameData lists them.
        foreach (var tile in free.Take(random.Next(AuctionRules.MinTiles, AuctionRules.MaxTiles + 1)))
            tile.IsAuctionTile = true;
        Schedule(MatchPhase.Ready, In(Pace.ToGetReady), OpenDoors);
        agenda.Add(In(Pace.Heartbeat), Beat);

        var gameData = new FlatKeys().With(Seats).Into(new
        {
            board = 1,
            game_mode = $"{Mode}",
            auctionTileIds = string.Join(',', Board.Tiles.Where(tile => tile.IsAuctionTile).Select(tile => tile.id)),
            server_turn_orchestration = true,
            playerCount = Seats.Count,
            turnOrderUserIds = Seats.Select(seat => seat.UserId),
            start_entry = new { },
        });
        host.Tell(new MatchStarting(this, gameData));
        SendAll(OpCodes.GameInitialization, new { players, game_data = gameData });
    }

    /// <summary>Calls the match off before its start. Nobody has paid anything, and those who came search again.</summary>
    void GiveUp()
    {
        SendAll(OpCodes.MatchAbortedBeforeStart, "{}");
        Stop();
    }

    void NoteReady(MatchSeat seat)
    {
        if (seat.IsReady)
            return;
        seat.IsReady = true;
        if (Phase == MatchPhase.Ready && Seats.All(other => other.IsReady || !other.IsStillIn))
            OpenDoors();
    }

    void OpenDoors()
    {
        // With all marked, a late report returns early in NoteReady and can't open the doors again
        // while the phase is still Ready.
        foreach (var seat in Seats)
            seat.IsReady = true;
        Schedule(MatchPhase.Ready, In(Pace.Doors), () => StartTurn(Turn.Seat));
    }
}
