namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    const string StoreId = "myket";
    const int MaxEarlyReports = 50;

    CrashReports? crashReports;
    string? crashUserId;

    /// <summary>What went wrong before the reporter was there; null once it was started, or found to be unwanted.</summary>
    List<Action<CrashReports>>? earlyReports = [];

    /// <summary>Errors of the first moments wait for <see cref="StartCrashReports"/>.</summary>
    public void KeepEarlyErrors(Host host) => host.Logger += line =>
    {
        if (line.Level == LogLevel.Error)
            Keep(reports => reports.Report(line.Text));
    };

    void Keep(Action<CrashReports> report)
    {
        if (earlyReports is { Count: < MaxEarlyReports })
            earlyReports.Add(report);
    }

    /// <summary>Starts the reporter. That takes some time, so the first screen comes before it.</summary>
    public void StartCrashReports(GlitchTipRuntimeConfig? settings)
    {
        if (RELEASEMODE)
            crashReports ??= CrashReports.Start(settings, StoreId);
        SetFirebaseUserId(crashUserId);
        if (crashReports is { } reports)
            earlyReports?.ForEach(report => report(reports));
        earlyReports = null;
    }

    /// <summary>Names the player in every crash report from now on.</summary>
    public void SetFirebaseUserId(string? userId)
    {
        if (!string.IsNullOrEmpty(userId))
            crashUserId = userId;
        if (crashUserId is not null)
            crashReports?.SetUser(crashUserId);
    }

    /// <summary>Reports an error that the game got over.</summary>
    [Spare]
    public void LogGlitchTipNonFatal(Exception exception, string context = "")
    {
        crashReports?.Report(exception, context);
        Keep(reports => reports.Report(exception, context));
    }

    [Spare]
    public void LogFirebaseNonFatal(Exception exception, string context = "") => LogGlitchTipNonFatal(exception, context);

    public void Dispose() => crashReports?.Dispose();
}
