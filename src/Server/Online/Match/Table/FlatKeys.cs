using System.Globalization;

namespace Brelta.Server;

/// <summary>The payload of a flat message, in which every value is a text. A flag becomes "1" or "0", and a null is left out.</summary>
public sealed class FlatKeys
{
    public Dictionary<string, string> Texts { get; } = [];

    public object? this[string key]
    {
        set
        {
            if (value is bool flag)
                Texts[key] = flag ? "1" : "0";
            else if (value is not null)
                Texts[key] = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        }
    }

    /// <summary>A message about this seat.</summary>
    public static FlatKeys About(MatchSeat seat) => new() { ["userId"] = seat.UserId };

    public FlatKeys With(string key, object? value)
    {
        this[key] = value;
        return this;
    }

    public FlatKeys With(FlatKeys more)
    {
        foreach (var (key, text) in more.Texts)
            Texts[key] = text;
        return this;
    }

    /// <summary>An entry sets all that a device knows of the seat.</summary>
    public FlatKeys With(IEnumerable<MatchSeat> seats)
    {
        foreach (var seat in seats)
            Texts[SeatSnapshot.KeyOf(seat.UserId, seat.Index)] = seat.Snapshot.Value;
        return this;
    }

    public FlatKeys With(IEnumerable<MatchTile> tiles)
    {
        foreach (var entry in tiles.Select(tile => tile.Snapshot))
            Texts[entry.Key] = entry.Value;
        return this;
    }

    /// <summary>Adds these keys to a message in ordinary JSON, as far as it hasn't got them.</summary>
    public JsonObject Into(object message)
    {
        var tree = ServerJson.Tree(message);
        foreach (var (key, text) in Texts)
            tree.TryAdd(key, text);
        return tree;
    }
}
