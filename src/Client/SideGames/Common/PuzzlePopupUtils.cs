namespace Brelta.Client;

public static partial class PuzzlePopupUtils
{
    /// <summary>What the server calls a reward that side games put into a box; null for those that never lie in one.</summary>
    public static string? RewardItemToShowAsBoxKey(RewardItem item) => item switch
    {
        RewardItem.Coin => "coin",
        RewardItem.Gem => "gem",
        RewardItem.Avatar => "avatar",
        RewardItem.Dice => "dice",
        RewardItem.Frame => "frame",
        RewardItem.Banner => "banner",
        RewardItem.Logo => "logo",
        RewardItem.TextSticker => "textSticker",
        RewardItem.Pawn => "pawn",
        RewardItem.Board => "board",
        RewardItem.RerollTicket => "reroll",
        RewardItem.RedrawTicket => "redraw",
        RewardItem.RewheelTicket => "rewheel",
        RewardItem.EscapeCard => "escapeCard",
        RewardItem.RealTimeGift => "realTimeGift",
        _ => null,
    };
}
