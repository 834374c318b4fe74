/*
 * Hands the client its configuration and gives other features the fees, switches and bot names.
 * The blob calls share one name and are told apart by their key. Each goes through Caller first,
 * so whichever page a new player asks for settles the region and announces the newcomer. Most
 * answers come from content files; the prizes come from PlaceRewards.
 */
namespace Brelta.Server;

/// <summary>What a client is told about the game before it plays.</summary>
public sealed class GameConfiguration : Feature
{
    const string Blob = "get_game_config_blob";

    /// <summary>The file content/server/statics.json. The address of the help desk is for the games alone.</summary>
    sealed record Statics(string? goftino, Fees gameEntry);

    sealed record Fees([property: NotNegative] int Online4Player, [property: NotNegative] int Online2Vs2);

    sealed record Insults(string[] bannedWords);

    public int EntryFee(GameMode mode)
    {
        var fees = Content.Read<Statics>("statics").gameEntry;
        return GameModeDifficultyRules.IsTwoVsTwo(mode) ? fees.Online2Vs2 : fees.Online4Player;
    }

    /// <summary>What is switched on and off for everybody.</summary>
    public GameInfoFile Switches => Content.Read<GameInfoFile>("game-info");

    /// <summary>
    /// Handlers of the event write into the tree before it is sent: Logins may switch off e-mail
    /// linking, and Experiments adds the variants under "ab".
    /// </summary>
    [Call(Blob, "key", "gameInfo")]
    JsonObject GameInfo(Request request) => Raise(new GameInfoAsked(Caller(request), Content.Tree<GameInfoFile>("game-info"), request.Http)).Info;

    [Call(Blob, "key", "Statics")]
    JsonObject FeesAndPrizes(Request request)
    {
        // Called for its effects alone; the account isn't needed here.
        Caller(request);
        var statics = Content.Tree<Statics>("statics");
        // The content file holds only the fees, so the prizes are added to the tree. Solo prizes
        // are keyed by rank; for teams the order counts, with the winners at 0 and the losers at
        // 1.
        statics["gameRewards"] = ServerJson.Tree(new
        {
            Online4Player = PlaceRewards.Solo.ToDictionary(place => place.rank, Prize),
            Online2Vs2 = new { winningTeam = Prize(PlaceRewards.Teams[0]), losingTeam = Prize(PlaceRewards.Teams[1]) },
        });
        return statics;

        static object Prize(RankDisplaye place) => new { coin = place.addingCoin, cup = place.addingCup, payoutRank = place.rank };
    }

    [Call(Blob, "key", "Rules")]
    object RulesPage(Request request)
    {
        Caller(request);
        var lines = Content.Read<InBothLanguages<string[]>>("rules");
        return new { rules_fa = string.Join('\n', lines.fa), rules_en = string.Join('\n', lines.en) };
    }

    [Call(Blob, "key", "Insults")]
    string BannedWords(Request request)
    {
        Caller(request);
        return Content.Text<Insults>("banned-words");
    }

    /// <summary>
    /// Whether the player is new must be read before SettleRegion, because a null region is the
    /// only sign of it. The event comes after, so its handlers find the region settled. Anything
    /// but "en", even no region at all, counts as "fa".
    /// </summary>
    Account Caller(Request request)
    {
        var isNew = request.Account.Player.region is null;
        Accounts.SettleRegion(request.Account, request.TextOrNull("region") == "en" ? "en" : "fa");
        if (isNew)
            Raise(new NewcomerArrived(request.Account));
        return request.Account;
    }

    public IReadOnlyList<string> BotNames(bool foreign) => Content.Read<InBothLanguages<string[]>>("bot-names").For(foreign);

    [Call("get_bot_name_list")]
    object BotNameList(Request request) => new { names = BotNames(request.Account.IsForeign) };

    /// <summary>
    /// The level is the request's, not the player's. A throwaway record lends its formula: level 3
    /// gives 3^4 + 1 = 82.
    /// </summary>
    [Call("get_level_up_threshold")]
    static object Threshold(Request request) => new { threshold = new PlayerRecord { level = request.Int("level") }.levelUpThreshold };
}
