/*
 * Tells the player which daily gifts are still open and what the page pays, and pays out films,
 * follows and gift codes. A paying call checks the request, sets its mark, and then hands the
 * goods to Grants.Give within the same request. The marks for films and codes lie in Taken, those
 * for follows on the player.
 */
using System.Globalization;

namespace Brelta.Server;

/// <summary>The gift page: two gifts a day for a film, one for following each channel, and gift codes.</summary>
public sealed class FreeGifts : Feature
{
    /// <summary>
    /// Both the giftType that a request must name and the reason that goes to Grants.Give, which
    /// listeners to Granting compare with.
    /// </summary>
    public const string CoinAd = "Coin_Ad", GemAd = "Gem_Ad";

    [StoredAs("free_gifts")]
    sealed class Taken
    {
        public DateOnly coinsOn, gemsOn;
        /// <summary>
        /// Holds the folded form that KeyOf makes, not what was typed. If KeyOf changes, codes
        /// stored earlier may no longer match and could be redeemed again.
        /// </summary>
        public SortedSet<string> codes = [];
    }

    GiftTable Gifts => Content.Read<GiftTable>("gifts");

    [Call("get_all_reward_status")]
    object Status(Request request)
    {
        var taken = request.Account.Own<Taken>();
        return new { freeGiftUpdatedToday = IsTaken(taken.coinsOn), adUpdatedToday = IsTaken(taken.gemsOn), wheelUpdatedToday = !Get<PrizeWheel>().HasFreeSpin(request.Account) };
    }

    [Call("get_secure_free_gift_rewards")]
    object Table() => new
    {
        success = true,
        data = new
        {
            Coin_Ad = new { reward = Gifts.coinAd },
            Gem_Ad = new { reward = Gifts.gemAd },
            SocialMedia = new { telegram = new { reward = Gifts.follow }, robika = new { reward = Gifts.follow } },
        },
    };

    [Call("secure_claim_free_gift")]
    object ClaimForFilm(Request request)
    {
        var type = request.Text("giftType");
        var account = AtHome(request);
        if (type is not (CoinAd or GemAd))
            throw new Refusal(Refusal.InvalidRequest);
        var taken = account.Own<Taken>();
        ref var takenOn = ref type == CoinAd ? ref taken.coinsOn : ref taken.gemsOn;
        // The throw comes before the assignment, so a refused claim leaves the date alone. As
        // takenOn is a ref, the date lands in the stored field of the chosen gift.
        takenOn = !IsTaken(takenOn) ? Today : throw new Refusal(Grants.AlreadyClaimed);
        return account.Reply(Get<Grants>().Give(account, type, type == CoinAd ? Gifts.coinAd : Gifts.gemAd));
    }

    /// <summary>The player's word is taken for it.</summary>
    [Call("secure_claim_social_media")]
    object ClaimForFollow(Request request)
    {
        var provider = request.Text("provider");
        var account = AtHome(request);
        if (provider is not ("telegram" or "robika"))
            throw new Refusal(Refusal.InvalidRequest);
        ref var isPaid = ref provider == "telegram" ? ref account.Player.isSocialMediaUpdated : ref account.Player.isRobikaMediaUpdated;
        isPaid = !isPaid ? true : throw new Refusal(Grants.AlreadyClaimed);
        return account.Reply(Get<Grants>().Give(account, provider, Gifts.follow));
    }

    [Call("claimfreereward")]
    object Redeem(Request request)
    {
        // Folded like the table's keys below, so " ab۱2 " becomes "AB12".
        var code = KeyOf(request.Text("code").Trim());
        // Without a match, FirstOrDefault yields an empty pair whose Value is null, so the pattern
        // fails and the code is unknown.
        if (Gifts.codes.FirstOrDefault(entry => KeyOf(entry.Key) == code).Value is not { } prize)
            return new { status = CodeStatus.Unknown };
        // Add both tests and marks: it returns false for a code already held, and then Give is not
        // reached.
        return request.Account.Own<Taken>().codes.Add(code)
            ? new { status = CodeStatus.Granted, reward = Get<Grants>().Give(request.Account, "claimfreereward", prize) }
            : new { status = CodeStatus.AlreadyHad };
    }

    /// <summary>Codes that differ only in their capitals, or in the digits of the two languages, are one code.</summary>
    static string KeyOf(string code) => string.Concat(code.ToUpperInvariant().Select(letter =>
        CharUnicodeInfo.GetDecimalDigitValue(letter) is >= 0 and var digit ? (char)('0' + digit) : letter));

    /// <summary>The account of a player at home. There are neither films nor channels abroad.</summary>
    static Account AtHome(Request request) => request.Account.IsForeign ? throw new Refusal("NOT_AVAILABLE_IN_REGION") : request.Account;
}
