using System.Globalization;

namespace Brelta.Rules;

/// <summary>
/// One seat in the state of a match: the key "player_" with the user's id and the value "1250*17*0*0*2*0". The server adds a
/// seventh field, whether it plays the seat; the last three may be missing.
/// </summary>
public readonly record struct SeatSnapshot(int Money, int PawnTileId, bool IsInJail, bool IsDisconnected, int Side, bool IsBroke,
    bool? IsInAutoMode = null)
{
    const int MinFields = 4;
    const int AutoModeField = 6;

    /// <param name="seat">Stands in for the id of a user who has none.</param>
    public static string KeyOf(string? userId, int seat) =>
        string.IsNullOrEmpty(userId) ? string.Create(CultureInfo.InvariantCulture, $"player_seat{seat}") : $"player_{userId}";

    public string Value => string.Create(CultureInfo.InvariantCulture,
        $"{Money}*{PawnTileId}*{Flag(IsInJail)}*{Flag(IsDisconnected)}*{Side}*{Flag(IsBroke)}{(IsInAutoMode is { } auto ? $"*{Flag(auto)}" : "")}");

    public static bool TryRead(string? value, out SeatSnapshot seat)
    {
        seat = default;
        var fields = value?.Split('*') ?? [];
        if (fields.Length < MinFields || Number(0) is not { } money || Number(1) is not { } tileId)
            return false;
        seat = new SeatSnapshot(money, tileId, IsOn(2), IsOn(3), Number(4) ?? 0, IsOn(5), fields.Length > AutoModeField ? IsOn(AutoModeField) : null);
        return true;

        int? Number(int field) =>
            field < fields.Length && int.TryParse(fields[field], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;

        bool IsOn(int field) => field < fields.Length && (fields[field] == "1" || fields[field].Equals("true", StringComparison.OrdinalIgnoreCase));
    }

    static int Flag(bool value) => value ? 1 : 0;
}
