namespace Brelta.Server;

/// <summary>All accounts. Within a transaction each is read once, so all who ask for it change the same object.</summary>
public sealed class Accounts : Feature
{
    const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>Without those that look alike, since players type it.</summary>
    const string CodeSigns = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    sealed record NewAccount(int level, Goods purse, int firstItem, InBothLanguages<string> guestName);

    readonly Dictionary<string, Account> open = [];

    public override Schema Tables => new("accounts", """
        CREATE TABLE accounts (
            id TEXT PRIMARY KEY,
            json TEXT NOT NULL,
            username TEXT AS (json ->> '$.player.username') STORED UNIQUE,
            invite_code TEXT AS (json ->> '$.player.invite_code') STORED UNIQUE,
            device_id TEXT AS (json ->> '$.credentials.DeviceId') STORED UNIQUE,
            custom_id TEXT AS (json ->> '$.credentials.CustomId') STORED UNIQUE,
            email TEXT AS (json ->> '$.credentials.Email') STORED UNIQUE,
            cup INTEGER AS (json ->> '$.player.cup') STORED);
        CREATE INDEX accounts_cup ON accounts (cup);
        CREATE TABLE account_records (user_id TEXT NOT NULL, kind TEXT NOT NULL, json TEXT NOT NULL, PRIMARY KEY (user_id, kind));
        """,
        "CREATE INDEX accounts_region ON accounts (json ->> '$.player.region', id)");

    NewAccount Start => Content.Read<NewAccount>("new-account");

    /// <summary>For an id that the server itself has kept. One from a payload goes through <see cref="Find"/>.</summary>
    public Account this[string userId] => Find(userId) ?? throw new KeyNotFoundException($"There is no account {userId}.");

    public Account? Find(string? userId)
    {
        if (!Server.IsInTransaction)
            throw new InvalidOperationException("Accounts can be reached only inside a handler, a timer or GameServer.Do.");
        if (userId is null)
            return null;
        if (!open.TryGetValue(userId, out var account) && JsonOf(userId) is { } json)
            account = open[userId] = new Account(Server, ServerJson.Read<StoredAccount>(json), json);
        return account;
    }

    public bool Exists(string userId) => Db.Any($"SELECT 1 FROM accounts WHERE id = {userId}");

    /// <summary>The accounts whose ids a query gives. It sees what the transaction has changed so far.</summary>
    public List<Account> Select(FormattableString ids)
    {
        Save();
        return [.. Db.List<string>(ids).Select(id => this[id])];
    }

    public Account? WithUsername(string username) => Select($"SELECT id FROM accounts WHERE username = {username}").FirstOrDefault();

    public Account? WithInviteCode(string code) => Select($"SELECT id FROM accounts WHERE invite_code = {code.Trim().ToUpperInvariant()}").FirstOrDefault();

    public Account? WithDevice(string deviceId) => Select($"SELECT id FROM accounts WHERE device_id = {deviceId}").FirstOrDefault();

    public Account? WithCustomId(string customId) => Select($"SELECT id FROM accounts WHERE custom_id = {customId}").FirstOrDefault();

    public Account? WithEmail(string email) => Select($"SELECT id FROM accounts WHERE email = {email.ToLowerInvariant()}").FirstOrDefault();

    /// <summary>A guest with all that a new player starts with, and as yet no way to log in.</summary>
    public Account Create(string? username = null)
    {
        var player = new PlayerRecord
        {
            UserId = NewId(),
            username = username ?? Unused(Letters, 10, WithUsername),
            invite_code = Unused(CodeSigns, 6, WithInviteCode),
            playerName = GuestName("fa"),
            entranceTimestamp = UnixNow,
            lastOnlineTime = UnixNow,
            level = Start.level,
        };
        var account = open[player.UserId] = new Account(Server, new StoredAccount { player = player }, saved: null);
        foreach (var kind in Cosmetics.Kinds)
            account.Inventory.Of(kind)!.Add(Start.firstItem);
        player.current_avatar = player.current_board = player.current_dice = player.current_pawn = Start.firstItem;
        player.current_banner = player.current_frame = player.current_logo = Start.firstItem;
        account.Book("new_account", reward: Start.purse);
        account.Save();
        return Raise(new AccountCreated(account)).Account;
    }

    /// <summary>The first region that is told holds for good. A guest's name follows it.</summary>
    public void SettleRegion(Account account, string region)
    {
        if (account.Player.region is not null)
            return;
        account.Player.region = region;
        if (account.Player.playerName.StartsWith(Start.guestName.fa, StringComparison.Ordinal))
            account.Player.playerName = GuestName(region);
    }

    string GuestName(string region) => $"{Start.guestName.For(foreign: region == "en")}{Random.Next(1000, 10_000)}";

    string Unused(string signs, int length, Func<string, Account?> find)
    {
        while (true)
        {
            if (new string(Random.GetItems(signs.AsSpan(), length)) is var text && find(text) is null)
                return text;
        }
    }

    /// <summary>Writes what has changed. The commit does so by itself; it is needed only before a query that reads the accounts' tables.</summary>
    public void Save()
    {
        foreach (var account in open.Values)
            account.Save();
    }

    /// <summary>Reads the open accounts again, after a part of the transaction was taken back.</summary>
    internal void ReadAgain()
    {
        foreach (var (userId, account) in open.ToArray())
        {
            if (JsonOf(userId) is { } json)
                account.ReadAgain(json);
            else
                open.Remove(userId);
        }
    }

    string? JsonOf(string userId) => Db.One<string>($"SELECT json FROM accounts WHERE id = {userId}");

    internal void Forget() => open.Clear();
}
