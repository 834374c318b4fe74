/*
 * Turns an offer's reward into the lines to show. Of sorts the kinds by the place the offer names
 * for them, asks RewardLines for the lines of each kind in turn and drops the empty ones.
 */
namespace Brelta.Client;

static class OfferRewards
{
    /// <summary>
    /// The sequence of these rows matters: OrderBy is stable, so kinds without a place, or with
    /// equal places, keep it. With gemCount 1, coinCount 2 and the rest 0, gems come first, then
    /// coins, then avatars and so on down the table.
    /// </summary>
    static readonly (RewardItem Kind, Func<RewardOrder, int> Position)[] kinds =
    [
        (RewardItem.Coin, order => order.coinCount), (RewardItem.Gem, order => order.gemCount),
        (RewardItem.Avatar, order => order.avatarId), (RewardItem.Dice, order => order.diceId),
        (RewardItem.Frame, order => order.frameId), (RewardItem.Banner, order => order.bannerId),
        (RewardItem.Board, order => order.boardId), (RewardItem.Logo, order => order.logoId),
        (RewardItem.TextSticker, order => order.textStickerId), (RewardItem.Pawn, order => order.pawnId),
        (RewardItem.RerollTicket, order => order.rerollCount), (RewardItem.RedrawTicket, order => order.redrawCount),
        (RewardItem.RewheelTicket, order => order.rewheelCount), (RewardItem.EscapeCard, order => order.escapeCardCount),
        (RewardItem.RealTimeGift, order => order.realTimeGifts),
    ];

    /// <summary>What an offer holds, in its own order. The kinds for which it names no place follow in the usual one.</summary>
    public static IEnumerable<RewardDto> Of(DiscountPackageDTO package) => kinds
        .OrderBy(kind => kind.Position(package.rewardOrder ?? new()) is var position and > 0 ? position : int.MaxValue)
        .SelectMany(kind => RewardLines.Of(package.reward, [kind.Kind]).OrderBy(line => line.content))
        .Where(line => (line.item == RewardItem.RealTimeGift ? line.count : line.content) > 0);
}
