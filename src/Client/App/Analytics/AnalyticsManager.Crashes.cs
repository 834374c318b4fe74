namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    const string StoreId = "myket";

    CrashReports? crashReports;

    /// <summary>Takes some time, so the first screen comes before it.</summary>
    public void StartCrashReports(GlitchTipRuntimeConfig? settings)
    {
        if (RELEASEMODE)
            crashReports ??= CrashReports.Start(settings, StoreId);
    }

    /// <summary>From now on crash reports say whose game it was.</summary>
    public void SetFirebaseUserId(string? userId)
    {
        if (!string.IsNullOrEmpty(userId))
            crashReports?.SetUser(userId);
    }

    /// <summary>Reports an error that the game got over.</summary>
    public void LogGlitchTipNonFatal(Exception exception, string context = "") => crashReports?.Report(exception, context);

    public void LogFirebaseNonFatal(Exception exception, string context = "") => LogGlitchTipNonFatal(exception, context);

    public void Dispose() => crashReports?.Dispose();
}
