/*
 * Turns the wheel's reply into a list of slices. Slices that the server sends are used as they
 * come; otherwise BuildFinalWheel makes eight from the prize lists. It draws from
 * Host.Current.Random, so the same reply can give a different wheel each time.
 */
namespace Brelta.Client;

// The slices of the prize wheel.
public sealed partial class Loader
{
    const int WheelSlices = 8, FillerCoins = 10;

    /// <summary>The slices in their order; empty when the reply can't be read.</summary>
    public static List<RewardDto> LoadWheel(string? reply) => Tolerate(() => Wire.Read<WheelResponse>(reply) switch
    {
        null => null,
        { wheelSlots: { Count: > 0 } slices } => slices,
        var items => BuildFinalWheel(items),
    }) ?? [];

    /// <summary>A die or else an avatar, one of the special prizes, and coins and gems for the rest.</summary>
    static List<RewardDto> BuildFinalWheel(WheelResponse items)
    {
        // A missing key leaves its list empty and passes; an explicit null ends here.
        if (items is not { typicalItems: { } typical, specialItems: { } special })
            throw new InvalidDataException("The wheel has neither slices nor both lists of prizes.");
        var headline = FirstSliceOf(typical.Find(prize => prize?.item == RewardItem.Dice))
            ?? FirstSliceOf(typical.Find(prize => prize?.item == RewardItem.Avatar));
        var drawn = special.Count > 0 ? FirstSliceOf(special[Host.Current.Random.Next(special.Count)]) : null;
        // OfType drops the nulls, so none, one or two slices stand before the filling.
        var wheel = new[] { headline, drawn }.OfType<RewardDto>().ToList();

        // Each amount becomes an entry of its own. The filler keeps the pool from being empty,
        // which the modulo below needs.
        var pool = Shuffle(typical
            .Where(prize => prize?.item is RewardItem.Coin or RewardItem.Gem)
            .SelectMany(prize => prize.content ?? [], (prize, amount) => (prize.item, amount))
            .DefaultIfEmpty((item: RewardItem.Coin, amount: FillerCoins)));
        // Goes round the pool: after two slices six places are left, so a pool of three amounts
        // gives each of them twice.
        for (var next = 0; wheel.Count < WheelSlices; next = (next + 1) % pool.Count)
            wheel.Add(new RewardDto { item = pool[next].item, content = pool[next].amount });
        return Shuffle(wheel);
    }

    static RewardDto? FirstSliceOf(WheelDto? prize) => prize is { content: [var first, ..] } ? new RewardDto { item = prize.item, content = first } : null;

    static List<T> Shuffle<T>(IEnumerable<T> items)
    {
        var mixed = items.ToArray();
        Host.Current.Random.Shuffle(mixed);
        return [.. mixed];
    }
}
