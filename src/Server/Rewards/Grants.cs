namespace Brelta.Server;

/// <summary>A reward is about to be booked. Listeners may add to it, as the side games add their keys to <see cref="Goods.More"/>.</summary>
/// <param name="Reason">The ledger's; for the day's coin gift it is <see cref="FreeGifts.CoinAd"/>.</param>
/// <param name="Reward">This grant's own copy, which the player gets as the reply.</param>
public sealed record Granting(Account Account, string Reason, Goods Reward);

/// <summary>Books what players get for nothing. Whoever calls it sets the claim's mark in the same request, so both are kept or neither.</summary>
public sealed class Grants : Feature
{
    public const string AlreadyClaimed = "ALREADY_CLAIMED", NotReached = "NOT_REACHED";
    public const int GemsForCosmetic = 20;

    /// <summary>What this player would get: a cosmetic that they have already, or may not have, becomes gems.</summary>
    public Goods For(Account account, Goods offered)
    {
        var reward = offered with { realTimeGifts = new(offered.realTimeGifts), More = new(offered.More) };
        foreach (var (kind, id) in offered.Items())
        {
            if (!account.Inventory.Of(kind)!.Contains(id) && Get<Catalog>().Find(kind, id)?.IsBarredFor(account) != true)
                continue;
            reward = new CatalogItem { kind = kind, id = Goods.NoItem }.AsGoods(reward);
            reward.gemCount += GemsForCosmetic;
        }

        return reward;
    }

    /// <summary>Gives what was really booked.</summary>
    public Goods Give(Account account, string reason, Goods offered)
    {
        var reward = For(account, offered);
        account.Book(reason, reward: Raise(new Granting(account, reason, reward)).Reward);
        return reward;
    }

    internal Goods Give(Account account, string reason, Prize prize)
    {
        if (prize.booster > 0)
            Get<Boosters>().Start(account, prize.booster);
        return Give(account, reason, prize.reward);
    }
}

/// <param name="booster">The type of booster that starts with it; 0 for none.</param>
sealed record Prize(Goods reward, int booster = 0);
