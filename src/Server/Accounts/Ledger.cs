namespace Brelta.Server;

/// <summary>Where every coin, gem and ticket came from and went.</summary>
public sealed class Ledger : Feature
{
    /// <param name="Item">"coin", "gem", "reroll", "redraw", "rewheel", "escape", or "gift:" and an id.</param>
    public sealed record Entry(string Reason, string Item, int Change);

    public override Schema Tables => new("ledger", """
        CREATE TABLE ledger (user_id TEXT NOT NULL, time INTEGER NOT NULL, reason TEXT NOT NULL, item TEXT NOT NULL, change INTEGER NOT NULL);
        CREATE INDEX ledger_user ON ledger (user_id);
        """);

    /// <summary>Oldest first.</summary>
    public List<Entry> Of(string userId) =>
        Db.List($"SELECT reason, item, change FROM ledger WHERE user_id = {userId} ORDER BY rowid", row => new Entry(row.Text(0), row.Text(1), row.Int(2)));

    /// <summary>When something last came or went, in unix seconds; 0 for never.</summary>
    public long LastTimeOf(string userId) => Db.One<long?>($"SELECT MAX(time) FROM ledger WHERE user_id = {userId}") ?? 0;

    /// <summary>Every balance that is not the sum of its entries, in words.</summary>
    public List<string> Audit() =>
    [
        .. from account in Accounts.Select($"SELECT id FROM accounts")
           from gap in Gaps(account)
           select $"{account.Player.playerName} ({account.Id}) has {gap.Change:+0;-0} {gap.Item} that nobody booked.",
    ];

    /// <summary>Books whatever has been written straight into a purse, as only an operator or a test may do.</summary>
    public void Settle(Account account, string reason)
    {
        foreach (var (item, change) in Gaps(account))
            Write(account.Id, reason, item, change);
    }

    internal void Write(string userId, string reason, string item, int change) =>
        Db.Run($"INSERT INTO ledger VALUES ({userId}, {UnixNow}, {reason}, {item}, {change})");

    IEnumerable<(string Item, int Change)> Gaps(Account account)
    {
        var held = Purse.Of(account.Player);
        var booked = Db.List($"SELECT item, SUM(change) FROM ledger WHERE user_id = {account.Id} GROUP BY item", row => (row.Text(0), row.Int(1))).ToDictionary();
        return held.Keys.Union(booked.Keys).Select(item => (item, gap: held.GetValueOrDefault(item) - booked.GetValueOrDefault(item))).Where(entry => entry.gap != 0);
    }
}
