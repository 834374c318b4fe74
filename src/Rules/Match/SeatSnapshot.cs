using System.Globalization;

namespace Brelta.Rules;

/// <summary>
/// One seat in the state of a match: the key "player_" with the user's id and the value "1250*17*0*0*2*0". The server adds a
/// seventh field, whether it plays the seat; the last three may be missing.
/// </summary>
public readonly record struct SeatSnapshot(int Money, int PawnTileId, bool IsInJail, bool IsDisconnected, int Side, bool IsBroke,
    bool? IsInAutoMode = null)
{
    const int FewestFields = 4;
    const int MostFields = 7;

    /// <param name="seat">Stands in for the id of a user who has none.</param>
    public static string KeyOf(string? userId, int seat) =>
        string.IsNullOrEmpty(userId) ? string.Create(CultureInfo.InvariantCulture, $"player_seat{seat}") : $"player_{userId}";

    public string Value => string.Create(CultureInfo.InvariantCulture,
        $"{Money}*{PawnTileId}*{Flag(IsInJail)}*{Flag(IsDisconnected)}*{Side}*{Flag(IsBroke)}{(IsInAutoMode is { } auto ? $"*{Flag(auto)}" : "")}");

    public static bool TryRead(string? value, out SeatSnapshot seat)
    {
        seat = default;
        var fields = new int[MostFields];
        var texts = value?.Split('*') ?? [];
        if (texts.Length < FewestFields)
            return false;
        for (var i = 0; i < Math.Min(texts.Length, MostFields); i++)
        {
            if (!int.TryParse(texts[i], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out fields[i]))
                return false;
        }

        seat = new SeatSnapshot(fields[0], fields[1], fields[2] == 1, fields[3] == 1, fields[4], fields[5] == 1,
            texts.Length >= MostFields ? fields[6] == 1 : null);
        return true;
    }

    static int Flag(bool value) => value ? 1 : 0;
}
