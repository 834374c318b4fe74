namespace Brelta.Client;

// A seat of a match that was left, and the same seat when the match goes on.
public partial class Player
{
    public SeatSnapshot Describe() => new(config.money, pawn.finalTile?.GetId() ?? 0, isInJail, config.isDisconnectedFromGame, config.side, isBroke);

    public void Reconnect(SeatSnapshot seat)
    {
        config.money = seat.Money;
        isBroke = seat.IsBroke;
        isInJail = seat.IsInJail;
        if (isBroke)
        {
            playerDisplay.Live()?.Broke();
            pawn.RestOffBoard(pawnLeaveTarget.Live());
        }
        else
        {
            // Somebody may have been on the way to jail.
            board.SetPawn(pawn, isInJail ? board.jailTileIndex : seat.PawnTileId);
        }

        ShowLock(isInJail);
        RefreshMoneyDisplayFromConfig();
        UpdatBrokeWarning();
    }
}
