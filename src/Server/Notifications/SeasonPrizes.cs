namespace Brelta.Server;

/// <summary>The leaderboards that have seasons, by the codes of their prize notices.</summary>
public enum SeasonBoard { Weekly = 200, Monthly = 201, ClansMonthly = 202 }

/// <summary>The prizes of ended seasons. They are recorded here, announced in the inbox, and paid when the player claims them there.</summary>
public sealed class SeasonPrizes : Feature
{
    /// <summary>The last place that wins. The game would call every further one the third.</summary>
    public const int LastPlace = 3;

    const int MaxKeyLength = 128;

    sealed record Won(string label, int place, Goods reward, string? noticeId, bool isClaimed = false);

    public override Schema Tables => new("season_prizes",
        "CREATE TABLE season_prizes (history_key TEXT NOT NULL, user_id TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (history_key, user_id))");

    /// <summary>Gives the key by which it is claimed. A player has one prize for each board and season: a second changes nothing.</summary>
    /// <param name="season">Tells it from the board's other seasons, as "1405-10" does.</param>
    /// <param name="place">The player's; on the clans' board the clan's.</param>
    public string Award(string userId, SeasonBoard board, string season, int place, Goods reward, int cups = 0, string? clanId = null)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(place, 1);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(place, LastPlace);
        var label = Season.NameOf(board);
        var key = $"{label}_{season}";
        if (Find(key, userId) is not null)
            return key;

        var noticeId = Notices.Send(userId, (int)board, "Leaderboard reward", new
        {
            rewards = reward,
            rank = place,
            leaderboard_type = label,
            history_key = key,
            history_collection = "leaderboard_history",
            clan_group_id = clanId,
            clan_rank = board == SeasonBoard.ClansMonthly ? place : 0,
            cups,
        });
        Save(key, userId, new Won(label, place, reward, noticeId));
        return key;
    }

    [Call("claim_leaderboard_reward")]
    object Claim(Request request)
    {
        if (request.TextOrNull("history_key")?.Trim() is not { Length: > 0 and <= MaxKeyLength } key)
            throw new Refusal("invalid_history_key");
        var won = Find(key, request.UserId)
            ?? throw new Refusal(Db.Any($"SELECT 1 FROM season_prizes WHERE history_key = {key} LIMIT 1") ? "not_eligible" : "history_not_found");
        if (won.isClaimed)
            throw new Refusal("already_claimed");

        Save(key, request.UserId, won with { isClaimed = true });
        if (won.noticeId is not null)
            Notices.Delete(request.UserId, won.noticeId);
        var account = request.Account;
        var paid = Get<Grants>().Give(account, "leaderboard_prize", won.reward);
        return new { success = true, history_key = key, won.label, rank = won.place, reward_applied = paid, updated_metadata = account.Player, inventory = account.Inventory };
    }

    Won? Find(string key, string userId) => Db.One<Won>($"SELECT json FROM season_prizes WHERE history_key = {key} AND user_id = {userId}");

    void Save(string key, string userId, Won won) => Db.Run($"INSERT OR REPLACE INTO season_prizes VALUES ({key}, {userId}, {won})");
}
