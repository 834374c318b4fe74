using System.Globalization;

namespace Brelta.Client;

/// <summary>A line of the server's log, read from its seven fields: "OfferSell*300*2*Shiraz*-1*7*id". Seats are global; -1 is nobody.</summary>
public sealed record MatchLogLine(logType Type, int Value, int SenderSeat, string? City, int ReceiverSeat, int TileId)
{
    const int FieldCount = 7;

    /// <summary>Null for a text that is no such line; the log says why.</summary>
    public static MatchLogLine? Read(string message)
    {
        var fields = message.Split('*');
        if (fields.Length != FieldCount)
        {
            Log.Error("MatchLog", $"Invalid log format: {message}");
            return null;
        }

        if (!Enum.TryParse<logType>(fields[0], out var type) || !Enum.IsDefined(type))
        {
            Log.Warning("MatchLog", $"Unknown match-log type '{fields[0]}' in '{message}' — skipped");
            return null;
        }

        try
        {
            // The bank's offer is an offer without a sender.
            return new MatchLogLine(type == logType.BankOfferSell ? logType.OfferSell : type, Number(1), Number(2),
                fields[3] == "" ? null : fields[3], Number(4), Number(5));
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.Warning("MatchLog", $"Failed to parse log message '{message}': {error.Message}");
            return null;
        }

        int Number(int field) => int.Parse(fields[field], CultureInfo.InvariantCulture);
    }
}
