namespace Brelta.Client;

/// <summary>The place of each kind of reward in an offer's list, smallest first. Those below 1 come last.</summary>
public sealed class RewardOrder
{
    public int coinCount, gemCount, rerollCount, realTimeGifts;
    public int avatarId, boardId, diceId, frameId, bannerId, logoId, textStickerId, pawnId;
    public int redrawCount, rewheelCount, escapeCardCount;
}
