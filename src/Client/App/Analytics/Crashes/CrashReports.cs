using Sentry;

namespace Brelta.Client;

/// <summary>
/// Sends crashes and logged errors to the operator's own server, or nowhere when the settings name none. The Sentry
/// client belongs to the process, so only one running game can have it.
/// </summary>
public sealed class CrashReports : IDisposable
{
    readonly Host host = Host.Current;
    readonly Action<LogLine> logBefore;
    readonly IDisposable client;

    CrashReports(IDisposable client)
    {
        this.client = client;
        logBefore = host.Logger;
        host.Logger = Report;
    }

    /// <summary>Null when there is no address, or when the client could not be started: the game goes on without.</summary>
    public static CrashReports? Start(GlitchTipRuntimeConfig? settings, string storeId)
    {
        if (settings is not { HasDsn: true })
        {
            Log.Warning("GlitchTip", "Missing DSN on GlitchTipRuntimeConfig — crashes will not upload. Set it in content/Stackwell/GlitchTipRuntimeConfig.json.");
            return null;
        }

        try
        {
            var environment = string.IsNullOrWhiteSpace(settings.EnvironmentOverride) ? storeId : settings.EnvironmentOverride;
            var client = SentrySdk.Init(options =>
            {
                options.Dsn = settings.Dsn.Trim();
                options.Environment = environment;
                options.Release = StackwellRuntime.Config?.ClientVersion;
                options.AutoSessionTracking = true;
                options.IsGlobalModeEnabled = true;
                options.ShutdownTimeout = TimeSpan.FromSeconds(1);
            });
            SentrySdk.ConfigureScope(scope =>
            {
                scope.SetTag("store_id", storeId);
                scope.SetTag("device_id", DeviceId.ForReports);
            });
            Log.Info("GlitchTip", $"Ready, environment {environment}.");
            return new CrashReports(client);
        }
        catch (Exception error)
        {
            Log.Warning("GlitchTip", $"Init failed; game continues. {error.Message}");
            return null;
        }
    }

    public void SetUser(string userId) => SentrySdk.ConfigureScope(scope => scope.User = new SentryUser { Id = userId });

    [Spare]
    public void Report(Exception error, string context)
    {
        if (context != "")
            SentrySdk.AddBreadcrumb(context);
        SentrySdk.CaptureException(error);
    }

    public void Report(string error) => SentrySdk.CaptureMessage(error, SentryLevel.Error);

    /// <summary>The engine catches what fails in a hook or a press and logs it, so the log is where errors are found.</summary>
    void Report(LogLine line)
    {
        logBefore(line);
        if (line.Level == LogLevel.Error)
            Report(line.Text);
        else
            SentrySdk.AddBreadcrumb(line.Text);
    }

    public void Dispose()
    {
        host.Logger = logBefore;
        client.Dispose();
    }
}
