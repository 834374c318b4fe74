/*
 * Turns an event of the match into the sentence that the board shows. AddLog hands its values to
 * FormatLog, which picks a translation key by the kind of event and fills in names, amount, place
 * and colours. AddTeamBrokeLog goes through FormatTeamBroke instead, which needs only the side.
 * Arguments are passed by position, so a changed order here has to be matched in the translations.
 */
namespace Brelta.Client;

public sealed partial class LogManager
{
    /// <summary>The colour of amounts.</summary>
    static readonly Color valueColor = Look.Ink;

    /// <summary>The colour in which a seat's name is written on a light ground.</summary>
    public static Color GetColor(PlayerColorType? seat) => seat switch
    {
        PlayerColorType.Blue => Look.DarkBlue,
        PlayerColorType.Green => Look.DarkGreen,
        PlayerColorType.Yellow => Look.Price,
        PlayerColorType.Red => Look.DarkRed,
        _ => Color.Black,
    };

    /// <summary>What a line says. Names and places may come from outside, so their markup counts as plain text.</summary>
    /// <param name="receiverName">Null for the bank.</param>
    public static string FormatLog(logType type, int value, string city, string senderName, string? receiverName, PlayerColorType senderColor, PlayerColorType? receiverColor)
    {
        var sender = Hex(GetColor(senderColor));
        var amount = Hex(valueColor);
        // Done before the switch, because the local functions below capture these variables and so
        // read the escaped names.
        senderName = RichText.Name(senderName);
        city = RichText.Name(city);
        // Kinds without an arm, such as None and BankOfferSell, end in the text for an unknown
        // kind.
        return type switch
        {
            logType.Trade => BetweenSeats("game.paid_dravo_buy"),
            logType.Rent => BetweenSeats("game.paid_dravo_enter"),
            logType.Purchase => ForPlace("game.paid_dravo_bank_buy"),
            logType.Tax => ForPlace("game.paid_dravo_bank"),
            logType.OfferSell => ForPlace("game.put_up_sale_dravo"),
            logType.Auction => ForPlace("game.bought_at_auction"),
            logType.BuildBuilding => ForPlace("game.paid_dravo_construction_set"),
            logType.SellBuilding => ForPlace("game.received_dravo_from_selling_buildings"),
            logType.PutTileInLoan => ForPlace("game.received_dravo_mortgaging"),
            logType.PayTileLoan => ForPlace("game.paid_dravo_pay_off_mortgage"),
            logType.JailBreak => Plain("game.paid_dravo_get_out_jail"),
            logType.GetMoneyByChance => Plain("game.received_dravo_from_chance_card"),
            logType.LooseMoneyByChance => Plain("game.lost_dravo_chance_card"),
            logType.MoveByChance => Plain("game.moved_spaces_because_chance_card"),
            logType.GoReward => Plain("game.received_dravo_passing_start"),
            logType.OfferBuy => LocalizationManager.GetFormatted("game.offered_buy_dravo", sender, senderName, city, amount, value),
            logType.Chance => LocalizationManager.GetFormatted("game.drew_chance_card", sender, senderName),
            logType.Broke => LocalizationManager.GetFormatted("game.went_bankrupt", OnRed(senderColor), senderName),
            logType.TeamBroke => LocalizationManager.Get("game.team_went_bankrupt_2"),
            _ => LocalizationManager.Get("game.unknown_log_type"),
        };

        string BetweenSeats(string key)
        {
            // An empty name is taken for the bank, just as null is. The receiver is escaped here
            // and not above, so that the check sees the name as it was passed.
            var receiver = string.IsNullOrEmpty(receiverName) ? LocalizationManager.Get("game.bank") : RichText.Name(receiverName);
            // The place comes last, as argument 6, after the receiver's colour and name; in
            // ForPlace it is argument 4. Without a receiver colour, GetColor gives black.
            return LocalizationManager.GetFormatted(key, sender, senderName, amount, value, Hex(GetColor(receiverColor)), receiver, city);
        }

        string ForPlace(string key) => LocalizationManager.GetFormatted(key, sender, senderName, amount, value, city);

        string Plain(string key) => LocalizationManager.GetFormatted(key, sender, senderName, amount, value);
    }

    static string FormatTeamBroke(int side)
    {
        // The caller has already normalized the side, and has used the same value in the key that
        // stops a second line.
        var isRed = TwoVsTwoTeamSides.IsRed(side);
        var name = LocalizationManager.Get(isRed ? "game.red" : "game.blue");
        return LocalizationManager.GetFormatted("game.team_went_bankrupt", OnRed(isRed ? PlayerColorType.Red : PlayerColorType.Blue), name);
    }

    /// <summary>Bankruptcies stand on a red ground, where only a pale name can be read.</summary>
    static string OnRed(PlayerColorType seat) => Hex(Color.Mix(Look.Of(seat), Color.White, 0.7f));

    /// <summary>
    /// Two digits for each channel, padded with a zero, and no leading sign: 255, 128, 0 becomes
    /// FF8000.
    /// </summary>
    static string Hex(Color color) => $"{color.R:X2}{color.G:X2}{color.B:X2}";

    static string NameOf(Player seat) => seat.config.playerInfo.playerName ?? "";
}
