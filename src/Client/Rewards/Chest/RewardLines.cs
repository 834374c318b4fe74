/*
 * Turns a RewardAndCosts into a flat list of RewardDto lines, which the cards and popups show. The
 * caller's list of kinds sets both what is included and the order, and each kind is looked up in
 * the bundle by the private Of. A null bundle gives an empty list.
 */
namespace Brelta.Client;

/// <summary>Takes a bundle apart into lines. Each screen has its own choice of kinds, in its own order.</summary>
public static class RewardLines
{
    static readonly RewardItem[] inChest =
    [
        RewardItem.Coin, RewardItem.Gem, RewardItem.Avatar, RewardItem.Dice, RewardItem.Frame, RewardItem.Logo, RewardItem.Banner, RewardItem.Board,
        RewardItem.TextSticker, RewardItem.Pawn, RewardItem.RerollTicket, RewardItem.RedrawTicket, RewardItem.RewheelTicket, RewardItem.EscapeCard,
        RewardItem.RealTimeGift,
    ];

    /// <summary>
    /// Shorter than the chest's list: avatars, text stickers, pawns and gifts in a checkpoint's
    /// grant give no line.
    /// </summary>
    static readonly RewardItem[] ofCheckpoint =
    [
        RewardItem.Coin, RewardItem.Gem, RewardItem.RerollTicket, RewardItem.RedrawTicket, RewardItem.RewheelTicket, RewardItem.EscapeCard,
        RewardItem.Banner, RewardItem.Board, RewardItem.Dice, RewardItem.Frame, RewardItem.Logo,
    ];

    /// <summary>The lines as the chest shows them. Puzzle pieces and tourism tickets are the side games' to add.</summary>
    public static List<RewardDto> Of(RewardAndCosts? bundle) => Of(bundle, inChest);

    public static List<RewardDto> Of(RewardAndCosts? bundle, IEnumerable<RewardItem> kinds) => bundle is null ? [] : [.. kinds.SelectMany(kind => Of(bundle, kind))];

    /// <summary>
    /// Lines stay grouped by grant and are not summed: two grants with coins give two coin lines.
    /// Null grants are skipped.
    /// </summary>
    public static List<RewardDto> OfCheckpoints(IEnumerable<PuzzleSafepointGrant?> grants) => [.. grants.SelectMany(grant => Of(grant?.reward, ofCheckpoint))];

    static IEnumerable<RewardDto> Of(RewardAndCosts bundle, RewardItem kind)
    {
        // The one kind that can give several lines, one for each gift id, with the id in content
        // and the number in count.
        if (kind == RewardItem.RealTimeGift)
            return bundle.realTimeGifts.Select(gift => new RewardDto { item = kind, content = gift.Key, count = gift.Value });
        var content = kind switch
        {
            RewardItem.Coin => bundle.coinCount,
            RewardItem.Gem => bundle.gemCount,
            RewardItem.Avatar => bundle.avatarId,
            RewardItem.Dice => bundle.diceId,
            RewardItem.Frame => bundle.frameId,
            RewardItem.Banner => bundle.bannerId,
            RewardItem.Logo => bundle.logoId,
            RewardItem.TextSticker => bundle.textStickerId,
            RewardItem.Pawn => bundle.pawnId,
            RewardItem.Board => bundle.boardId,
            RewardItem.RerollTicket => bundle.rerollCount,
            RewardItem.RedrawTicket => bundle.redrawCount,
            RewardItem.RewheelTicket => bundle.rewheelCount,
            RewardItem.EscapeCard => bundle.escapeCardCount,
            _ => RewardAndCosts.NoItem,
        };
        // Cosmetics carry an id, and 0 is a valid one; the others carry an amount, where 0 means
        // nothing. So diceId 0 gives a line and coinCount 0 does not.
        var least = kind.Catalog() is null ? 1 : 0;
        return content >= least ? [new RewardDto { item = kind, content = content }] : [];
    }
}
