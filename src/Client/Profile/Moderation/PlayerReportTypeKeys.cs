/*
 * Turns the reason chosen on a report form into the text that the server expects. Any value
 * without an arm of its own is sent as "other".
 */
namespace Brelta.Client;

public static class PlayerReportTypeKeys
{
    public static string ToServerKey(PlayerReportType type) => type switch
    {
        PlayerReportType.InsultAndAbuse => PlayerReportTypeIds.InsultAndAbuse,
        PlayerReportType.CheatingInGame => PlayerReportTypeIds.CheatingInGame,
        PlayerReportType.InappropriateName => PlayerReportTypeIds.InappropriateName,
        _ => PlayerReportTypeIds.Other,
    };
}
