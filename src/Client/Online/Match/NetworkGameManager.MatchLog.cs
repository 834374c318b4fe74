using System.Globalization;
using System.Text.Json;

namespace Brelta.Client;

// The server keeps the log of its matches. Of what happens on this device, it needs to be told only what is for sale.
public sealed partial class NetworkGameManager
{
    public void SendLog(logType type, int value, Player sender, string? city, Tile? tile)
    {
        if (type != logType.OfferSell || tile is null || !UsesAuthoritativeMatchLogOpcodes)
            return;
        var logId = NewId();
        var offer = string.Create(CultureInfo.InvariantCulture, $"{type}*{value}*{GlobalSeatFromLocalSeat(sender.id)}*{city}*-1*{tile.GetId()}*{logId}");
        SendMatchState(OpCodes.MatchLogAdd, JsonSerializer.Serialize(new Dictionary<string, string> { ["message"] = offer, ["requestId"] = NewId(), ["logId"] = logId }));

        static string NewId() => Guid.NewGuid().ToString("N");
    }
}
