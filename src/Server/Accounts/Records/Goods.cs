using System.Text.Json.Serialization;

namespace Brelta.Server;

/// <summary>A cost or a reward, in the form in which the client and the content files know a reward.</summary>
public sealed record Goods
{
    /// <summary>Not 0: for that the client would show a card.</summary>
    public const int NoItem = -1;

    [NotNegative]
    public int coinCount, gemCount, rerollCount, redrawCount, rewheelCount, escapeCardCount;
    public Dictionary<int, int> realTimeGifts = [];

    public int avatarId = NoItem, boardId = NoItem, diceId = NoItem, pawnId = NoItem, bannerId = NoItem, frameId = NoItem, logoId = NoItem, textStickerId = NoItem;

    /// <summary>Packs of picture stickers are only ever bought, so the wire has no key for them.</summary>
    [JsonIgnore]
    public int imageStickerId = NoItem;

    public int feature;

    /// <summary>Further keys, such as those of the side games.</summary>
    [JsonExtensionData]
    public Dictionary<string, object?> More { get; init; } = [];

    public static Goods Coins(int count) => new() { coinCount = count };

    public static Goods Gems(int count) => new() { gemCount = count };

    /// <summary>The looks in it, by the kinds of <see cref="Cosmetics"/>.</summary>
    public IEnumerable<(string Kind, int Id)> Items() =>
        Cosmetics.Kinds.Zip([avatarId, boardId, diceId, pawnId, bannerId, frameId, logoId, imageStickerId, textStickerId]).Where(item => item.Second > 0);

    /// <summary>What is counted in it, by the names of the ledger.</summary>
    internal IEnumerable<(string Item, int Count)> Counts() => Purse.Counts(
        coinCount, gemCount, escapeCardCount, new Tickets { reroll = rerollCount, redraw = redrawCount, rewheel = rewheelCount, realTimeGifts = realTimeGifts });
}
