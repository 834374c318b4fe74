using System.Globalization;

namespace Brelta.Client;

// A match that was left goes on from the state that GetGameData wrote.
public partial class GameManager
{
    /// <summary>The table is laid as it was, and the seat on turn rolls again.</summary>
    void Resume(IReadOnlyDictionary<string, string> state)
    {
        ReconnectForBoard(BoardSnapshot.Read(state, seat => playerList.FindIndex(player => player.config.globalSeatIndex == seat)), fullResync: true);
        foreach (var (index, seat) in ActivePlayers.Index())
        {
            if (SeatSnapshot.TryRead(state.GetValueOrDefault(SeatSnapshot.KeyOf(seat.GetThisPlayerUserId, index)), out var saved))
                seat.Reconnect(saved);
        }

        RestoreBrokeOrder(state.GetValueOrDefault(BrokeOrderKey, ""));
        RestoreRounds(state);
        bankRentDoubled = state.GetValueOrDefault(BankRentDoubledKey) == "1";
        if (bankRentDoubled)
            DoubleRentSticker?.ShowPersistentDoubleRentIndicator();
        TryTriggerBankRentDoubleAfterSecondBroke();
        // Around one device the match belongs to those who still play.
        if (thisPlayer is { isBroke: true, IsBot: false } && gameState.gameMode != GameMode.OfflinePlayer)
            MarkLocalMidMatchBrokeSpectatorAfterReconnect(thisPlayer);
        CacluateRichestPlayer();
        Try(ShowMenuHud);

        var onTurn = FindPlayerByUserId(state.GetValueOrDefault(TurnUserIdKey)) ?? playerList[0];
        currentPlayer = onTurn.isBroke ? ActivePlayers.FirstOrDefault(seat => !seat.isBroke, onTurn) : onTurn;
        BeginWithoutDoors();
    }

    void RestoreBrokeOrder(string userIds)
    {
        var broke = ActivePlayers.Where(seat => seat.isBroke).ToList();
        brokeOrder.AddRange(userIds.Split(',').Select(FindPlayerByUserId).OfType<Player>().Where(broke.Contains));
        // Older saves don't know the order.
        brokeOrder.AddRange(broke.Except(brokeOrder).ToList());
        // The match may have been left while the bank was still taking the tiles.
        foreach (var seat in is2Versus2Mode ? [] : broke)
            boardManager!.ResetPlayerTiles(seat, convertToBankForSale: true);
    }

    void RestoreRounds(IReadOnlyDictionary<string, string> state)
    {
        gameState.boardIndex = Number(BoardIndexKey) ?? gameState.boardIndex;
        if (Number(TotalTurnsCompletedKey) is not { } turns || Number(RoundsUntilNextDiscountKey) is not { } rounds)
            return;
        SyncTurnCounters(rounds, turns);

        int? Number(string key) => int.TryParse(state.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
