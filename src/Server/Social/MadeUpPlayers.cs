namespace Brelta.Server;

/// <summary>Raised once in the life of a server's data: the time to put them into clans and onto leaderboards.</summary>
public sealed record MadeUpPlayersArrived(IReadOnlyList<string> Ids);

/// <summary>
/// People who fill suggestions, clans and leaderboards, so that nobody finds the game empty. They are accounts like any other,
/// but nothing opens them: they are never online and never write.
/// </summary>
public sealed class MadeUpPlayers : Feature
{
    /// <summary>High enough for a clan.</summary>
    const int MinLevel = 4;

    const int MaxLevel = 32, SecondsOfADay = 24 * 3600, MaxAbsenceSeconds = 3 * SecondsOfADay;

    public override Schema Tables => new("made_up_players", "CREATE TABLE made_up_players (user_id TEXT PRIMARY KEY)");

    /// <summary>Always in the same order. Empty unless <see cref="ServerSettings.HasMadeUpPlayers"/>.</summary>
    public List<string> Ids => Db.List<string>($"SELECT user_id FROM made_up_players ORDER BY rowid");

    public bool Contains(string userId) => Db.Any($"SELECT 1 FROM made_up_players WHERE user_id = {userId}");

    [On]
    void MoveIn(ServerStarted started)
    {
        if (!Server.Settings.HasMadeUpPlayers)
            return;
        if (Ids.Count == 0)
        {
            foreach (var (region, names) in Content.Read<Dictionary<string, string[]>>("made-up-players"))
            {
                foreach (var name in names)
                    Make(name, region);
            }
            Raise(new MadeUpPlayersArrived(Ids));
        }

        LookInAgain();
    }

    /// <summary>They go on winning cups, so none may seem to have left.</summary>
    void LookInAgain()
    {
        foreach (var account in Accounts.Select($"""
            SELECT user_id FROM made_up_players JOIN accounts ON id = user_id
            WHERE json ->> '$.player.lastOnlineTime' < {UnixNow - MaxAbsenceSeconds} ORDER BY made_up_players.rowid
            """))
            account.Player.lastOnlineTime = LatelyOnline();
        After(SecondsOfADay, LookInAgain);
    }

    long LatelyOnline() => UnixNow - Random.Next(600, MaxAbsenceSeconds);

    void Make(string name, string region)
    {
        var account = Accounts.Create();
        var player = account.Player;
        player.playerName = name;
        player.region = region;

        // Most are near the beginning, as among real players.
        player.level = MinLevel + (int)(Math.Pow(Random.NextDouble(), 2) * (MaxLevel - MinLevel + 1));
        player.xp = Random.Next(player.levelUpThreshold);
        player.gamesPlayed = player.level * player.level + Random.Next(10 * player.level);
        player.gamesWon = player.gamesPlayed * Random.Next(18, 45) / 100;
        player.cup = player.gamesWon * Random.Next(4, 9);
        player.lastOnlineTime = LatelyOnline();
        player.entranceTimestamp = Now.AddDays(-7 * player.level).ToUnixTimeSeconds();
        player.current_avatar = Dress(account, nameof(Cosmetics.avatars));
        player.current_frame = Dress(account, nameof(Cosmetics.frames));
        player.current_banner = Dress(account, nameof(Cosmetics.banners));
        player.current_logo = Dress(account, nameof(Cosmetics.logos));
        Db.Run($"INSERT INTO made_up_players VALUES ({account.Id})");

        // Every look-up saves all open accounts, which would make the two hundredth two hundred times as slow.
        Accounts.Save();
        Accounts.Forget();
    }

    int Dress(Account account, string kind)
    {
        int[] choice = [.. Get<Catalog>().Of(kind).Where(item => !item.hidden && !item.IsBarredFor(account)).Select(item => item.id)];
        var id = choice[Random.Next(choice.Length)];
        account.Inventory.Of(kind)!.Add(id);
        return id;
    }
}
