namespace Brelta.Client;

/// <summary>What each kind of reward is, and how it looks and is called as long as no catalog is needed for that.</summary>
public static class RewardKinds
{
    static readonly string[] giftNames = ["reward.tomato", "reward.slipper", "reward.heart", "reward.flower", "reward.egg", "reward.bomb"];

    /// <summary>What the things to throw are called, by their ids.</summary>
    public static Dictionary<int, string> GetItemNames() => giftNames.Index().ToDictionary(gift => gift.Index, gift => LocalizationManager.Get(gift.Item));

    /// <summary>Whether it is one of a kind, and comes with its own light and sound.</summary>
    public static bool IsSpecial(this RewardItem kind) => kind.Catalog() is not null || kind is RewardItem.PuzzlePiece or RewardItem.IranTourismTicket;

    /// <summary>The player holds a number of it, which a card can count up.</summary>
    public static bool IsCounted(this RewardItem kind) => Enum.IsDefined(kind) && !kind.IsSpecial();

    /// <summary>Null for what is no cosmetic.</summary>
    public static CosmeticItemKind? Catalog(this RewardItem kind) => kind switch
    {
        RewardItem.Avatar => CosmeticItemKind.avatars,
        RewardItem.Dice => CosmeticItemKind.dices,
        RewardItem.Frame => CosmeticItemKind.frames,
        RewardItem.Banner => CosmeticItemKind.banners,
        RewardItem.Logo => CosmeticItemKind.logos,
        RewardItem.TextSticker => CosmeticItemKind.text_sticker_packs,
        RewardItem.Pawn => CosmeticItemKind.pawns,
        RewardItem.Board => CosmeticItemKind.boards,
        _ => null,
    };

    /// <summary>The picture of a reward. For a cosmetic it is that of its kind, which stands in while its own is not known.</summary>
    /// <param name="value">Says which thing to throw it is.</param>
    public static Picture Picture(this RewardItem kind, int value = 0) => kind switch
    {
        RewardItem.RerollTicket => TicketsHolder.GetSprite(TicketKind.RerollTicket)!,
        RewardItem.RedrawTicket => TicketsHolder.GetSprite(TicketKind.RedrawTicket)!,
        RewardItem.RewheelTicket => TicketsHolder.GetSprite(TicketKind.ReWheelTicket)!,
        RewardItem.EscapeCard => TicketsHolder.GetSprite(TicketKind.EscapeCardTicket)!,
        RewardItem.RealTimeGift => TicketsHolder.GetRTGById(value),
        _ => Host.Current.Content.Picture(kind switch
        {
            RewardItem.Coin => "coin",
            RewardItem.Gem => "gem",
            RewardItem.Avatar => "person",
            RewardItem.Dice => "die",
            RewardItem.Frame => "picture",
            RewardItem.Banner => "flag",
            RewardItem.Logo => "rosette",
            RewardItem.TextSticker => "speech",
            RewardItem.Pawn => "nesting-dolls",
            RewardItem.Board => "world-map",
            RewardItem.PuzzlePiece => "puzzle",
            RewardItem.BuildingTessik => "banknote",
            RewardItem.IranTourismTicket => "ticket",
            _ => "gift",
        }),
    };

    /// <param name="value">How many, or which one.</param>
    /// <param name="which">The name of the cosmetic, or of the ticket's destination; without one it is called by its kind.</param>
    /// <param name="count">How many, where the value says which one.</param>
    public static string Title(this RewardItem kind, int value = 0, string? which = null, int count = 1)
    {
        var isOne = (kind is RewardItem.RealTimeGift or RewardItem.IranTourismTicket ? count : value) == 1;
        if (kind == RewardItem.RealTimeGift)
            which = GetItemNames().GetValueOrDefault(value) ?? LocalizationManager.Get("reward.item");
        var (plain, named) = kind switch
        {
            RewardItem.Coin => (isOne ? "reward.one_coin" : "reward.coin", null),
            RewardItem.Gem => (isOne ? "reward.one_gem" : "reward.gem", null),
            RewardItem.Avatar => ("reward.avatar", "common.avatar"),
            RewardItem.Dice => ("reward.dice", "common.dice"),
            RewardItem.Frame => ("reward.frame", "common.frame"),
            RewardItem.Banner => ("reward.banner", "common.banner"),
            RewardItem.Logo => ("reward.logo", "common.logo"),
            RewardItem.TextSticker => ("reward.sms", "common.sms"),
            RewardItem.Pawn => ("reward.pawn", "common.pawn"),
            RewardItem.Board => ("common.property_2", "common.property"),
            RewardItem.RerollTicket => (isOne ? "reward.dice_reroll_ticket" : "reward.dice_reroll_tickets", null),
            RewardItem.RedrawTicket => (isOne ? "reward.second_chance_ticket" : "reward.second_chance_tickets", null),
            RewardItem.RewheelTicket => (isOne ? "reward.wheel_respin_ticket" : "reward.wheel_respin_tickets", null),
            RewardItem.EscapeCard => (isOne ? "reward.get_out_jail_ticket" : "reward.get_out_jail_tickets", null),
            RewardItem.RealTimeGift => (null, isOne ? "reward.throw_ticket" : "reward.throw_tickets"),
            RewardItem.PuzzlePiece => ("reward.puzzle_piece", null),
            RewardItem.BuildingTessik => ("reward.dravo", null),
            RewardItem.IranTourismTicket => isOne ? ("reward.iran_tour_ticket", "reward.got_iran_tour_ticket_s") : ("reward.iran_tour_tickets", "reward.got_iran_tour_tickets"),
            _ => ((string?)null, (string?)null),
        };
        return named is not null && !string.IsNullOrWhiteSpace(which) ? LocalizationManager.GetFormatted(named, which.Trim())
            : plain is null ? ""
            : LocalizationManager.Get(plain);
    }
}
