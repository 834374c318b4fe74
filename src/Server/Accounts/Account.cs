using System.Reflection;

namespace Brelta.Server;

/// <summary>
/// A player's account during one transaction. What is changed in it is stored with the commit. Whoever needs it later, as a
/// match does, keeps the id.
/// </summary>
public sealed partial class Account
{
    readonly GameServer server;
    readonly Dictionary<string, (object Record, string Saved)> records = [];
    StoredAccount stored;
    string? saved;

    internal Account(GameServer server, StoredAccount stored, string? saved)
    {
        this.server = server;
        this.stored = stored;
        this.saved = saved;
    }

    public string Id => stored.player.UserId;

    public PlayerRecord Player => stored.player;

    public Cosmetics Inventory => stored.inventory;

    public Credentials Credentials => stored.credentials;

    public bool IsForeign => Player.region == "en";

    public bool IsBanned => Player.banned && server.Now.ToUnixTimeSeconds() < Player.bannedUntil;

    public bool HasBooster => server.Now.ToUnixTimeSeconds() < Player.boosterActivatedAt + Player.boosterDuration;

    internal StoredAccount Stored => stored;

    /// <summary>A feature's own record of this player, which others never see. Its class carries <see cref="StoredAsAttribute"/>.</summary>
    public T Own<T>() where T : class, new()
    {
        var kind = KindOf<T>();
        if (!records.TryGetValue(kind, out var entry))
        {
            var record = server.Db.One<T>($"SELECT json FROM account_records WHERE user_id = {Id} AND kind = {kind}") ?? new T();
            records[kind] = entry = (record, ServerJson.Write(record));
        }

        return (T)entry.Record;
    }

    /// <summary>Puts an empty record in the place of <see cref="Own{T}"/>.</summary>
    public T Renew<T>() where T : class, new()
    {
        records[KindOf<T>()] = (new T(), Saved: "");
        return Own<T>();
    }

    static string KindOf<T>() => typeof(T).GetCustomAttribute<StoredAsAttribute>()?.Kind ?? throw new InvalidOperationException($"{typeof(T).Name} needs [StoredAs].");

    /// <summary>The built-in form in which everybody may see this player.</summary>
    public object ToUser() => new
    {
        id = Id,
        Player.username,
        display_name = Player.playerName.OrNull(),
        avatar_url = stored.avatarUrl.OrNull(),
        lang_tag = stored.langTag,
        metadata = ServerJson.AsStored(Player),
        online = server.Sockets.IsOnline(Id).OrNull(),
        create_time = ServerJson.Time(Player.entranceTimestamp),
        update_time = ServerJson.Time(stored.updatedAt),
    };

    /// <summary>The answer to a call that has changed the account. Further keys can be added to it.</summary>
    public JsonObject Reply(Goods? reward = null) => ServerJson.Tree(new { success = true, updated_metadata = Player, inventory = Inventory, reward });

    /// <summary>Drops every change that is not in this text.</summary>
    internal void ReadAgain(string json)
    {
        stored = ServerJson.Read<StoredAccount>(json);
        saved = json;
        records.Clear();
    }

    internal void Save()
    {
        if (ServerJson.Write(stored) != saved)
        {
            stored.updatedAt = server.Now.ToUnixTimeSeconds();
            saved = ServerJson.Write(stored);
            server.Db.Run($"INSERT INTO accounts (id, json) VALUES ({Id}, {saved}) ON CONFLICT (id) DO UPDATE SET json = excluded.json");
        }

        foreach (var (kind, (record, before)) in records.ToArray())
        {
            if (ServerJson.Write(record) is var json && json == before)
                continue;
            server.Db.Run($"INSERT OR REPLACE INTO account_records VALUES ({Id}, {kind}, {json})");
            records[kind] = (record, json);
        }
    }
}
