namespace Brelta.Server;

/// <summary>
/// A spin only stores its draw, and repeats it until the grant has taken the free spin or a ticket and paid. So a line that is
/// cut in between neither loses the prize nor brings another draw.
/// </summary>
sealed class PrizeWheel : Feature
{
    enum Item { Coin, Gem, Avatar, Dice }

    static readonly string[] bundleKeys = [nameof(Goods.coinCount), nameof(Goods.gemCount), nameof(Goods.avatarId), nameof(Goods.diceId)];

    /// <param name="rare">Holds a cosmetic instead, as long as the player lacks one of the wheel's.</param>
    sealed record Line([property: NotNegative] int content, int weight, Item item = Item.Coin, bool rare = false);

    sealed record Slice(Item item, int content)
    {
        public static Slice Of(Goods goods) => goods switch
        {
            { avatarId: > 0 } => new(Item.Avatar, goods.avatarId),
            { diceId: > 0 } => new(Item.Dice, goods.diceId),
            { gemCount: > 0 } => new(Item.Gem, goods.gemCount),
            _ => new(Item.Coin, goods.coinCount),
        };

        public Goods ToGoods() => item switch
        {
            Item.Avatar => new() { avatarId = content },
            Item.Dice => new() { diceId = content },
            Item.Gem => Goods.Gems(content),
            _ => Goods.Coins(content),
        };
    }

    /// <param name="freeSpinOf">The day whose free spin it takes; null for one that costs a ticket.</param>
    sealed record Draw(Slice[] slices, int index, DateOnly? freeSpinOf = null);

    [StoredAs("wheel")]
    sealed class Spins
    {
        public DateOnly freeSpinOn;
        public int count;
        public Draw? pending;
    }

    Line[] Lines => Content.Read<Line[]>("wheel");

    public bool HasFreeSpin(Account account) => !IsTaken(account.Own<Spins>().freeSpinOn);

    [Call("get_wheel_items")]
    object Items(Request request) => new { wheelSlots = SlicesOf(request.Account) };

    [Call("spin_wheel")]
    object Spin(Request request)
    {
        var account = request.Account;
        var seen = request.Objects("slots");
        var slices = SlicesOf(request.Account);
        if (seen.Count != slices.Length || slices.Index().Any(slice => !Matches(seen[slice.Index], slice.Index, slice.Item)))
            throw new Refusal("SLOTS_MISMATCH");
        // Nobody loses a ticket who has not offered one.
        var isFree = HasFreeSpin(account);
        if (!isFree && !(request.Flag("useRewheelTicket") && account.Player.ticketInventory.rewheel > 0))
            throw new Refusal(Refusal.InsufficientTicket);

        var spins = account.Own<Spins>();
        var draw = spins.pending ?? new Draw(slices, DrawIndex());
        spins.pending = draw with { freeSpinOf = draw.freeSpinOf ?? (isFree ? Today : null) };
        return new { success = true, pending = true, slotIndex = draw.index, reward = slices[draw.index] };
    }

    [Call("grant_wheel_reward")]
    object Grant(Request request)
    {
        var account = request.Account;
        var spins = request.Account.Own<Spins>();
        var draw = spins.pending ?? throw new Refusal("NO_PENDING_SPIN");
        spins.pending = null;
        spins.count++;
        if (draw.freeSpinOf is { } day)
            spins.freeSpinOn = day;
        else
            account.Book("grant_wheel_reward", cost: new Goods { rewheelCount = 1 });

        var booked = Get<Grants>().Give(account, "grant_wheel_reward", draw.slices[draw.index].ToGoods());
        return new
        {
            success = true,
            slotIndex = draw.index,
            reward = Slice.Of(booked),
            reward_grant_payload = booked,
            used_daily_free_spin = draw.freeSpinOf == Today,
            usedRewheelTicket = draw.freeSpinOf is null,
            account.Player.ticketInventory,
            updated_metadata = account.Player,
            inventory = account.Inventory,
        };
    }

    /// <summary>The rare slice changes with each spin, and only then.</summary>
    Slice[] SlicesOf(Account account)
    {
        var spins = account.Own<Spins>();
        var lacking = Get<Catalog>().From(ItemSource.Wheel).Where(item => !item.IsOwnedBy(account) && !item.IsBarredFor(account)).OrderBy(item => item.id).ToList();
        return spins.pending?.slices
            ?? [.. Lines.Select(line => line.rare && lacking.Count > 0 ? Slice.Of(lacking[spins.count % lacking.Count].AsGoods()) : new Slice(line.item, line.content))];
    }

    static bool Matches(Fields slot, int index, Slice slice) =>
        slot.IntOrNull("index") == index && slot.Object("reward") is var reward && reward.Keys.Count() == 1 && reward.IntOrNull(bundleKeys[(int)slice.item]) == slice.content;

    int DrawIndex()
    {
        var lot = Random.Next(Lines.Sum(line => line.weight));
        return Array.FindIndex(Lines, line => (lot -= line.weight) < 0);
    }
}
