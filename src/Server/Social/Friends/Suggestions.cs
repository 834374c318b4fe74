namespace Brelta.Server;

/// <summary>People to befriend: strangers, those who speak the player's language first.</summary>
sealed class Suggestions : Feature
{
    const int Most = 20;

    [Call("custom_leaderboard_get_random")]
    object Suggest(Request request)
    {
        var (me, region) = (request.UserId, request.Account.Player.region);
        var strangers = Db.List($"""
            SELECT id, json ->> '$.player.region' IS {region} FROM accounts
            WHERE id <> {me} AND id NOT IN (SELECT other_id FROM friends WHERE user_id = {me} UNION SELECT user_id FROM friends WHERE other_id = {me})
            ORDER BY id
            """, row => (Id: row.Text(0), IsNear: row.Get<bool>(1))).ToArray();
        Random.Shuffle(strangers);
        var chosen = strangers.OrderByDescending(stranger => stranger.IsNear).Take(Math.Min(request.Int("limit"), Most)).Select(stranger => Accounts[stranger.Id].Player);
        return new { random_players = chosen.Select(player => new { display_name = player.playerName, player.username, userId = player.UserId, metadata = player }) };
    }
}
