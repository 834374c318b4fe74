using System.Globalization;

namespace Brelta.Rules;

/// <summary>
/// One tile in the saved state of a match: the key "tile7*False" (position and auction mark) and the value
/// "2:1:0:0:0:0:0". Saves write all seven fields; the server may send fewer.
/// </summary>
public readonly record struct TileSnapshot
{
    public const int NoOwner = -1;
    public const int BankOwner = -2;
    const string KeyStart = "tile";

    public TileSnapshot() { }

    public int TileId { get; init; }

    public bool IsAuctionCandidate { get; init; }

    /// <summary>The owning seat by its number in the whole match, <see cref="NoOwner"/> or <see cref="BankOwner"/>.</summary>
    public int Owner { get; init; } = NoOwner;

    public int HouseCount { get; init; }

    public bool HasHotel { get; init; }

    public bool HasDiscount { get; init; }

    public int OfferPrice { get; init; }

    public bool IsInLoan { get; init; }

    public bool IsTourismEntered { get; init; }

    /// <summary>How many values were read. A part update says nothing about the ones that are missing.</summary>
    public int FieldCount { get; init; } = 7;

    public string Key => string.Create(CultureInfo.InvariantCulture, $"{KeyStart}{TileId}*{IsAuctionCandidate}");

    public string Value => string.Create(CultureInfo.InvariantCulture,
        $"{Owner}:{HouseCount}:{Flag(HasHotel)}:{Flag(HasDiscount)}:{OfferPrice}:{Flag(IsInLoan)}:{Flag(IsTourismEntered)}");

    /// <summary>Reads a tile from an entry of a state. False for an entry that doesn't describe one.</summary>
    public static bool TryRead(string key, string? value, out TileSnapshot tile)
    {
        tile = default;
        if (!key.StartsWith(KeyStart, StringComparison.Ordinal))
            return false;
        var keyParts = key[KeyStart.Length..].Split('*');
        if (!int.TryParse(keyParts[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var id))
            return false;

        var fields = string.IsNullOrEmpty(value) ? [] : value.Split(':');
        tile = new TileSnapshot
        {
            TileId = id,
            IsAuctionCandidate = keyParts.Length > 1 && IsSet(keyParts[1]),
            // A damaged owner means nobody: 0 would hand the tile to the first seat.
            Owner = Number(0, NoOwner),
            HouseCount = Number(1),
            HasHotel = IsOn(2),
            HasDiscount = IsOn(3),
            OfferPrice = Number(4),
            IsInLoan = IsOn(5),
            IsTourismEntered = IsOn(6),
            FieldCount = fields.Length,
        };
        return true;

        int Number(int index, int otherwise = 0) =>
            index < fields.Length && int.TryParse(fields[index], NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : otherwise;

        bool IsOn(int index) => index < fields.Length && (fields[index].Trim() == "1" || IsSet(fields[index]));
    }

    static bool IsSet(string word) => word.Trim().Equals("true", StringComparison.OrdinalIgnoreCase);

    static int Flag(bool value) => value ? 1 : 0;
}
