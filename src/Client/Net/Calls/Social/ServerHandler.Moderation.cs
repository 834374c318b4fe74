namespace Brelta.Client;

// Reports and bans.
public partial class ServerHandler
{
    /// <param name="reportType">One of <see cref="PlayerReportTypeIds"/>.</param>
    /// <param name="context">Holds "chatMessage" when a message is reported.</param>
    public Task<ReportPlayerClientResult> ReportPlayer(string reportedUserId, string reportType, string? reason, object? context = null)
    {
        Log.Info(nameof(ServerHandler), $"reason: {reason}");
        return Guard("error in reporting:: ", async () =>
        {
            var clan = (await GetUserGroup(GetMyId)).Data;
            return ReportPlayerClientResult.ParseRpcPayload(await Send("report_player", new
            {
                reportedUserId,
                reportType,
                reason = reason ?? "",
                context = context ?? new { },
                reporterGroupId = clan?.Id ?? "",
                reporterGroupName = clan?.Name ?? "",
            }));
        }, ReportPlayerClientResult.Fail(null));
    }

    /// <summary>Null when the server did not say.</summary>
    public Task<GetMyBanStatusResponse?> GetMyBanStatusAsync() =>
        Guard("get_my_ban_status: ", async () => Wire.Read<GetMyBanStatusResponse>(await Send("get_my_ban_status")), _ => null);
}
