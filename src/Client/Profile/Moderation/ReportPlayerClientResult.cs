using System.Text.Json;

namespace Brelta.Client;

/// <summary>What came of a report: the server's reply, or a sentence for the player.</summary>
public sealed record ReportPlayerClientResult(bool Succeeded, ReportPlayerRpcResponse? Response, string? UserVisibleError)
{
    const int MaxShownReplyLength = 200;

    static string NotSubmitted => LocalizationManager.Get("server.report_not_submitted");

    public static ReportPlayerClientResult Ok(ReportPlayerRpcResponse response) => new(true, response, null);

    public static ReportPlayerClientResult Fail(string? text) => new(false, null, text);

    public static ReportPlayerClientResult ParseRpcPayload(string? raw)
    {
        if (string.IsNullOrWhiteSpace(raw))
            return Fail(LocalizationManager.Get("server.couldn_t_connect_server"));
        if (Wire.TryParse(raw) is not { } reply)
            return Fail(raw.Length > MaxShownReplyLength ? NotSubmitted : raw);
        if (!WireValues.ReadOptionalBool(reply["success"], false))
            return Fail(MapReportPlayerServerErrorToFa(WireValues.ReadText(reply["error"] ?? reply["message"])));
        try
        {
            return Ok(Wire.Read<ReportPlayerRpcResponse>(reply)!);
        }
        catch (JsonException)
        {
            // The report is filed, whatever else the reply says.
            return Ok(new() { success = true });
        }
    }

    /// <summary>The refusals that the game knows in the player's language; any other as the server wrote it.</summary>
    public static string MapReportPlayerServerErrorToFa(string? error) => error?.Trim() switch
    {
        null or "" => NotSubmitted,
        "Missing fields." => LocalizationManager.Get("server.required_fields_incomplete"),
        "You cannot report yourself." => LocalizationManager.Get("server.can_t_report_yourself"),
        "A text report is required for 'Other'." => LocalizationManager.Get("server.need_write_report_text"),
        "Invalid report type." => LocalizationManager.Get("server.invalid_report_type"),
        "Invalid reporter." => LocalizationManager.Get("server.invalid_reporter"),
        _ => error,
    };
}
