/*
 * Puts the same four People on a BoardStage for each page. The stage calls the page's arrange
 * callback in its first frame, once board and seats are initialized, and the callback then sets
 * the tiles, pawns or panels directly, without playing a turn. ShowStates serves both
 * difficulties, so it picks most tiles by their position among the properties instead of by a
 * fixed id.
 */
namespace Brelta.Gallery;

/// <summary>Both boards, and every state in which a tile can be seen.</summary>
static class BoardPages
{
    /// <summary>
    /// The order is the seat order. AuctionRows relies on it when it takes name and colour of seat
    /// i from here.
    /// </summary>
    internal static readonly (PlayerColorType Color, string Name)[] People =
        [(PlayerColorType.Blue, "آرش"), (PlayerColorType.Red, "Sara"), (PlayerColorType.Yellow, "Mina"), (PlayerColorType.Green, "کیان")];

    [Page]
    static Node BoardSimple() => new BoardStage(GameDifficulty.Simple, People);

    [Page]
    static Node BoardDifficult() => new BoardStage(GameDifficulty.Difficult, People);

    [Page(seconds: 2)]
    static Node BoardSimpleStates() => new BoardStage(GameDifficulty.Simple, People, ShowStates);

    [Page(seconds: 2)]
    static Node BoardDifficultStates() => new BoardStage(GameDifficulty.Difficult, People, ShowStates);

    /// <summary>Pawns on the longest names at the sides and the top, alone and together.</summary>
    [Page(seconds: 1)]
    static Node BoardSimplePawns() => PawnsOn(GameDifficulty.Simple, 7, 10, 22, 22);

    [Page(seconds: 1)]
    static Node BoardDifficultPawns() => PawnsOn(GameDifficulty.Difficult, 8, 12, 12, 19);

    /// <summary>
    /// Pairs seats and tiles in order and stops at the shorter list. With 7, 10, 22, 22 the first
    /// two pawns stand alone and the last two share tile 22.
    /// </summary>
    static BoardStage PawnsOn(GameDifficulty difficulty, params int[] tiles) => new(difficulty, People, (board, seats) =>
    {
        foreach (var (seat, tile) in seats.Zip(tiles))
            board.SetPawn(seat.pawn, tile);
    });

    /// <summary>The stamp has just come down.</summary>
    [Page(seconds: 2.05)]
    static Node BoardDiscount() => new BoardStage(GameDifficulty.Simple, People, (board, _) =>
        GameUICache.GetOrLoadSync<TileDiscountPanel>()!.ShowForTile(DiscountOn(board.GetTileById(11)!), () => { }));

    static Tile DiscountOn(Tile tile)
    {
        // The discount is on the tile before the panel is shown for it.
        tile.ApplyDiscount(DiscountSchedule.Percentage, showSticker: false);
        return tile;
    }

    [Page]
    static Node AuctionRows() => new BoardStage(GameDifficulty.Simple, People, (board, seats) =>
    {
        // The column goes to the board's parent, because as a child of the hidden board it would
        // be hidden too.
        board.Active = false;
        var column = board.Parent!.Add(new Column { Padding = 60, Gap = 16 });
        for (var i = 0; i < 5; i++)
        {
            var row = column.Add(new AuctionParticipantRowView());
            // There are five rows for four seats, so the last one stays without data and shows how
            // an unfilled row looks.
            if (i == seats.Count)
                continue;
            seats[i].config.playerInfo.current_avatar = i + 1;
            // The bids fall by 20 from row to row: 90, 70, 50, 30. Seat 0 is the local player and
            // seat 3 has given up.
            row.SetData(new AuctionParticipantViewData(People[i].Name, i, 90 - i * 20, GaveUp: i == 3, IsLocalPlayer: i == 0, People[i].Color));
        }
    });

    static void ShowStates(BoardManager board, IReadOnlyList<Player> seats)
    {
        // Holds tile ids in board order. Property and Give take positions in this array, while the
        // board's own methods take the ids stored in it.
        var properties = board.GetPropertyTiles().Select(tile => tile.GetId()).ToArray();
        Tile Property(int index) => board.GetTileById(properties[index])!;
        void Give(int seat, params ReadOnlySpan<int> owned)
        {
            foreach (var index in owned)
                Property(index).BuyTile(seats[seat], animateVisual: false);
        }

        // A group with houses, one with a hotel, one complete, and single streets.
        Give(0, 0, 1);
        board.UpdateDevelopment(properties[0], 2, false);
        board.UpdateDevelopment(properties[1], 1, false);
        Give(1, 2, 3);
        // The hotel is the flag, with a house count of 0.
        board.UpdateDevelopment(properties[2], 0, true);
        Give(2, 4, 7);
        Give(3, 8, 9);

        // Positions 4 and 7 were given to seat 2 above, so the loan and the sale concern owned
        // tiles. Positions 10 to 13 were given to nobody.
        board.UpdateTileLoan(properties[4], isInLoan: true, animate: false);
        TilesForSaleManager.Instance!.Register(properties[7], seats[2], 150);
        // The listing is registered first, so that the board finds it when it brings its visuals
        // into line.
        board.ReconcilePlayerListingForSaleVisuals();
        board.ConvertTileToBankOffer(Property(10));
        Property(11).ConvertToBankForRent(null, animateVisual: true);
        board.UpdateTileDiscount(properties[12], true);
        board.UpdateForAuction(properties[13], true);

        // Three pawns share the last property but one, and the fourth goes to jail.
        board.SetPawn(seats[0].pawn, properties[^2]);
        board.SetPawn(seats[1].pawn, properties[^2]);
        board.SetPawn(seats[2].pawn, properties[^2]);
        board.SetPawn(seats[3].pawn, board.jailTileIndex);
        // Set before the jail animation is updated, as that call is not told who is in jail.
        seats[3].isInJail = true;
        board.UpdateJailTileAnimation();
        board.ShowDestinationForMove(seats[0].pawn, 3, seats[0].config.playerColorType);
    }
}
