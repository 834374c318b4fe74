/*
 * Serves the data of a profile popup, renames players and keeps the badge that shows their wins.
 * The badge is refreshed after a rewarded match and when made-up players arrive, both through
 * CountWins, which copies the total from the player's record.
 */
namespace Brelta.Server;

/// <summary>What a profile shows beyond the player's record, and the name that stands over it.</summary>
sealed class Profiles : Feature
{
    const int RenamePrice = 20;
    const string WinsBadge = "match_win_total";

    [Call("get_profile_popup_data")]
    object Bundle(Request request)
    {
        var account = Accounts.Find(request.Text("userId")) ?? throw new Refusal("USER_NOT_FOUND");
        return new
        {
            success = true,
            userId = account.Id,
            account.Player.medals,
            account.Player.badges,
            inventory = account.Inventory,
            account.Player.collections_owned_total,
            minigame_snapshot = Get<SideGameSnapshots>().Of(account),
        };
    }

    [Call("change_player_name")]
    static object Rename(Request request)
    {
        var account = request.Account;
        var name = request.Text("name").Trim();
        // Checked after trimming, so spaces around a name count neither towards its length nor as
        // a change.
        if (!TextRules.AllowsName(name, TextRules.MaxPlayerNameLength))
            throw new Refusal("INVALID_NAME");
        if (name == account.Player.playerName)
            throw new Refusal("SAME_NAME");
        // The count is read before it is raised: the first rename finds 0 and is free, the second
        // finds 1 and costs 20 gems.
        if (account.Player.nameChangedCount++ > 0)
            account.Book("change_player_name", cost: Goods.Gems(RenamePrice));
        account.Player.playerName = name;
        return account.Reply();
    }

    [On]
    static void CountWin(MatchRewarded rewarded) => CountWins(rewarded.Account.Player);

    [On]
    void CountEarlierWins(MadeUpPlayersArrived arrived)
    {
        foreach (var id in arrived.Ids)
            CountWins(Accounts[id].Player);
    }

    static void CountWins(PlayerRecord player)
    {
        // Set and not added to, so counting the same total twice does no harm. Without a win there
        // is no badge entry.
        if (player.gamesWon > 0)
            player.badges[WinsBadge] = player.gamesWon;
    }
}
