namespace Brelta.Client;

/// <summary>What one day of the calendar brings. Here an id below 1 stands for no cosmetic.</summary>
public sealed class DailyRewardData
{
    public int coinCount, gemCount;
    public int rerollCount, redrawCount, rewheelCount, escapeCardCount;

    /// <summary>Things to throw in a match: how many of each id.</summary>
    public Dictionary<int, int> realTimeGifts = [];

    public int avatarId, diceId, frameId, bannerId, logoId, textStickerId, pawnId;

    public RewardAndCosts ConvertToRewardAndCosts() => new()
    {
        coinCount = coinCount,
        gemCount = gemCount,
        rerollCount = rerollCount,
        redrawCount = redrawCount,
        rewheelCount = rewheelCount,
        escapeCardCount = escapeCardCount,
        realTimeGifts = new(realTimeGifts ?? []),
        avatarId = IdOrNoItem(avatarId),
        diceId = IdOrNoItem(diceId),
        frameId = IdOrNoItem(frameId),
        bannerId = IdOrNoItem(bannerId),
        logoId = IdOrNoItem(logoId),
        textStickerId = IdOrNoItem(textStickerId),
        pawnId = IdOrNoItem(pawnId),
    };

    static int IdOrNoItem(int id) => id > 0 ? id : RewardAndCosts.NoItem;
}
