namespace Brelta.Server;

/// <summary>The cups that members win for their clan, by Persian month. They stay with the clan when a member goes.</summary>
public sealed class ClanCups : Feature
{
    public override Schema Tables => new("clan_cups", """
        CREATE TABLE clan_cups (
            number INTEGER PRIMARY KEY AUTOINCREMENT, clan_id TEXT NOT NULL, month TEXT NOT NULL, user_id TEXT NOT NULL, cups INTEGER NOT NULL,
            UNIQUE (clan_id, month, user_id));
        """);

    public string ThisMonth => Tehran.MonthKey(Today);

    /// <summary>Nothing happens for a player without a clan.</summary>
    public void Add(string userId, int cups)
    {
        if (cups <= 0 || Get<Clans>().MembershipOf(userId) is not { ClanId: var clanId })
            return;
        // A new row has a new number, which tells who reached a score first.
        var total = ContributorsOf(clanId).GetValueOrDefault(userId) + cups;
        Db.Run($"INSERT OR REPLACE INTO clan_cups VALUES (NULL, {clanId}, {ThisMonth}, {userId}, {total})");
    }

    /// <summary>The clans that have cups, best first; of two with the same, the one that had them first.</summary>
    /// <param name="month">As <see cref="Tehran.MonthKey"/> writes it; null for all time.</param>
    public List<(string ClanId, int Cups)> Ranking(string? month) => Db.List(
        $"SELECT clan_id, SUM(cups) FROM clan_cups WHERE {month} IS NULL OR month = {month} GROUP BY clan_id ORDER BY SUM(cups) DESC, MAX(number)",
        row => (row.Text(0), row.Int(1)));

    Dictionary<string, int> ContributorsOf(string clanId) =>
        Db.List($"SELECT user_id, cups FROM clan_cups WHERE clan_id = {clanId} AND month = {ThisMonth}", row => (row.Text(0), row.Int(1))).ToDictionary();

    [On]
    void Count(MatchRewarded match) => Add(match.Account.Id, match.Cups);

    [On]
    void Forget(ClanDeleted deleted) => Db.Run($"DELETE FROM clan_cups WHERE clan_id = {deleted.Clan.id}");

    [Call("get_clan_cups_of_month")]
    object OfMonth(Request request)
    {
        var clan = (request.TextOrNull("clan_id") is { } clanId ? Get<Clans>().Find(clanId) : Get<Clans>().Of(request.UserId)) ?? throw new Refusal("CLAN_NOT_FOUND");
        var contributors = ContributorsOf(clan.id);
        return new
        {
            success = true,
            month = ThisMonth,
            clan_id = clan.id,
            my_cups_this_month_for_clan = contributors.GetValueOrDefault(request.UserId),
            clan_total_cups_this_month = contributors.Values.Sum(),
            by_clan = Db.List($"SELECT clan_id, cups FROM clan_cups WHERE user_id = {request.UserId} AND month = {ThisMonth}", row => (row.Text(0), row.Int(1))).ToDictionary(),
            trophies = new { clan.gold, clan.silver, clan.bronze },
            contributors,
        };
    }
}
