/*
 * Turns the running match into a flat dictionary of texts from which it can go on later.
 * GetGameData starts from the board's tile entries and adds the seats, the turn and the match-wide
 * values; Resume reads keys of the same names. Entries that do not apply are left out, so a reader
 * must expect missing keys.
 */
using System.Globalization;

namespace Brelta.Client;

// The state of the match as texts. Saved matches lie on the disks of players, so keys and values must never change.
public partial class GameManager
{
    const string BrokeOrderKey = "brokeOrder";
    const string TurnUserIdKey = "turnUserId";
    const string RoundsUntilNextDiscountKey = "roundsUntilNextDiscount";
    const string TotalTurnsCompletedKey = "totalTurnsCompleted";
    const string BankRentDoubledKey = "bankRentDoubled";
    const string BoardIndexKey = "boardIndex";
    const string TriedLuckKey = "triedLuckInJail";
    const string ArrivedKey = "pawnHasArrived";

    /// <summary>
    /// Throws without a board, and writes into the very dictionary that the board returns.
    /// </summary>
    public Dictionary<string, string> GetGameData()
    {
        var state = boardManager!.GetTileData();
        foreach (var (index, seat) in ActivePlayers.Index())
            state[SeatSnapshot.KeyOf(seat.GetThisPlayerUserId, index)] = seat.Describe().Value;
        if (IsOnlineOrFakeOnline)
        {
            state[RoundsUntilNextDiscountKey] = Text(tileDiscountManager!.roundsUntilNextDiscount);
            state[TotalTurnsCompletedKey] = Text(totalTurnsCompleted);
        }

        state[BankRentDoubledKey] = bankRentDoubled ? "1" : "0";
        // What was sold by auction is settled, though the turn goes on until everybody has seen it.
        if ((auctionManager is { IsAwaitingAuctionResolved: true } ? GetNextPlayer() : currentPlayer) is { } onTurn)
        {
            // Resume tries the user id first, then this global seat, then the first seat in the
            // list.
            state["turn"] = Text(networkGameManager.GlobalSeatFromLocalSeat(playerList.IndexOf(onTurn)));
            if (onTurn.GetThisPlayerUserId is { Length: > 0 } userId)
                state[TurnUserIdKey] = userId;
            // Resume only asks whether the key exists, so even "0" would make the seat land again.
            if (onTurn.hasArrived)
                state[ArrivedKey] = "1";
        }

        // Runs from the first to drop out to the last; the standings read it backwards.
        if (brokeOrder.Count > 0)
            state[BrokeOrderKey] = string.Join(',', brokeOrder.Select(seat => seat.GetThisPlayerUserId));
        if ((string.IsNullOrEmpty(networkGameManager.adminId) ? thisPlayer?.GetThisPlayerUserId : networkGameManager.adminId) is { Length: > 0 } admin)
            state["currentAdmin"] = admin;
        state[BoardIndexKey] = Text(gameState.boardIndex);
        if (thisPlayer is { hasTriedLuckInVain: true })
            state[TriedLuckKey] = "1";
        return state;
    }

    /// <summary>
    /// The invariant culture gives -1 the same text whatever the device's language.
    /// </summary>
    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
