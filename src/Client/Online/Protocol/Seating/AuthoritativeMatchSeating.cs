using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The order in which the server has seated the players of a match.</summary>
public sealed class AuthoritativeMatchSeating
{
    public List<string> TurnOrderUserIds { get; set; } = [];
    public Dictionary<string, int> SeatByUserId { get; set; } = [];

    /// <summary>0 when the server didn't say.</summary>
    public int PlayerCount;

    /// <summary>Reads the message that opens a match. What can't be read stays empty.</summary>
    public static AuthoritativeMatchSeating TryParseFromJson(string? rawJson)
    {
        var seating = new AuthoritativeMatchSeating();
        try
        {
            if (!string.IsNullOrWhiteSpace(rawJson) && Wire.Parse(rawJson).First("game_data", "gameData") is { } data)
                seating.Read(data.AsObject());
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Warning("AuthMatch", $"Failed to parse init seating: {error.Message}");
        }

        return seating;
    }

    void Read(JsonObject data)
    {
        PlayerCount = Math.Max(0, WireValues.ReadOptionalInt(data["playerCount"], 0));
        TurnOrderUserIds = data.First("turnOrderUserIds", "turn_order_user_ids") switch
        {
            JsonArray ids => [.. ids.Select(id => id?.ToString() ?? "").Where(id => id != "")],
            JsonValue value when value.TryGetValue(out string? text) =>
                [.. text.Split([',', ';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)],
            _ => [],
        };
        foreach (var (userId, value) in data.First("seatByUserId", "seat_by_user_id") as JsonObject ?? [])
        {
            if (WireValues.ReadInt(value) is { } seat)
                SeatByUserId[userId] = seat;
        }
    }

    public static AuthoritativeMatchSeating FromTurnOrder(IEnumerable<string?>? turnOrderUserIds, int playerCount)
    {
        List<string> ids = [.. (turnOrderUserIds ?? []).OfType<string>().Where(id => id != "")];
        return new AuthoritativeMatchSeating { TurnOrderUserIds = ids, PlayerCount = playerCount >= 1 ? playerCount : ids.Count };
    }

    /// <summary>The players in the server's order. Whoever it didn't place comes last, by user id: every device arrives at the same order.</summary>
    public static List<PlayerNetworkData> OrderPlayers(IEnumerable<PlayerNetworkData> players, AuthoritativeMatchSeating? seating) =>
        [.. players.OrderBy(player => seating?.PlaceOf(player.UserId) ?? int.MaxValue).ThenBy(player => player.UserId, StringComparer.Ordinal)];

    int? PlaceOf(string userId)
    {
        if (TurnOrderUserIds.Count > 0)
            return TurnOrderUserIds.IndexOf(userId) is >= 0 and var place ? place : null;
        return SeatByUserId.TryGetValue(userId, out var seat) ? seat : null;
    }
}
