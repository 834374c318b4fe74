/*
 * Sets the puzzle's size and the pieces that matches win.
 */
namespace Brelta.Server;

public sealed class PuzzlePlan : EventPlan
{
    public int totalPieces, piecesForAMatch, piecesForAWin;
}
