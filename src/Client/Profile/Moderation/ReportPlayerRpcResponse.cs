/*
 * Holds the fields of the server's reply to a report. ReportPlayerClientResult fills it from JSON,
 * or makes one with only success set when the reply can't be read into it.
 */
namespace Brelta.Client;

public sealed class ReportPlayerRpcResponse
{
    public bool success;
    public string? error;
    public string? reported;
    public string? by;
    public string? reportType;
    public string? reportTypeTitle;
    public int? currentCount;
    public int? distinctReporterCount;
    public int? distinctReporterThreshold;
    public int? totalCount;
    public int? nextThreshold;
    public bool? reducedThresholdUnlocked;
    public bool duplicateReporter;
    public bool duplicateReporterForType;
    public bool banned;
    public long bannedUntil;
}
