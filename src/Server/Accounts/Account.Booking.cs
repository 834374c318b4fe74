namespace Brelta.Server;

public sealed partial class Account
{
    public bool CanPay(Goods cost) => Lacking(cost) is null;

    /// <summary>Takes the cost and adds the reward, both or neither. No coin, gem or ticket moves in any other way.</summary>
    /// <param name="reason">For the ledger; mostly the id of the call.</param>
    /// <exception cref="Refusal">The player can't pay.</exception>
    public void Book(string reason, Goods? cost = null, Goods? reward = null)
    {
        (string Item, int Count)[] taken = [.. cost?.Counts() ?? []], given = [.. reward?.Counts() ?? []];
        if (taken.Concat(given).Any(entry => entry.Count < 0))
            throw new ArgumentException($"{reason}: neither a cost nor a reward can be below 0.");
        if (cost is not null && Lacking(cost) is { } lacking)
            throw new Refusal(Purse.IsMoney(lacking) ? Refusal.InsufficientBalance : Refusal.InsufficientTicket);
        foreach (var (item, change) in taken.Select(entry => (entry.Item, -entry.Count)).Concat(given))
        {
            Purse.Add(Player, item, change);
            server.Get<Ledger>().Write(Id, reason, item, change);
        }

        foreach (var (kind, id) in reward?.Items() ?? [])
            Inventory.Of(kind)!.Add(id);
        server.Raise(new Booked(this, reason, cost, reward));
    }

    /// <summary>What is left after a level carries over to the next. Gives the levels that were reached.</summary>
    public List<int> AddExperience(int points)
    {
        List<int> reached = [];
        for (Player.xp += points; Player.xp >= Player.levelUpThreshold;)
        {
            Player.xp -= Player.levelUpThreshold;
            reached.Add(++Player.level);
            server.Raise(new LevelReached(this, Player.level));
        }

        return reached;
    }

    string? Lacking(Goods cost)
    {
        var held = Purse.Of(Player);
        return cost.Counts().FirstOrDefault(entry => entry.Count > held.GetValueOrDefault(entry.Item)).Item;
    }
}
