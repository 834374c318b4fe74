namespace Brelta.Client;

/// <summary>Where the settings say that the server is: a host alone, with its port, or the whole address.</summary>
static class ServerSetting
{
    const string SchemeEnd = "://";

    /// <summary>Stands in for one that can't be read, so that nobody takes it for none. It is never called.</summary>
    static readonly Uri nowhere = new("http://127.0.0.1");

    /// <summary>The address of the server that the settings name; null when they name none.</summary>
    public static Uri? Address => Unreadable is null ? AddressOf(StackwellRuntime.NakamaHost) : nowhere;

    /// <summary>The host or the file that nobody can read; null when all is well.</summary>
    static string? Unreadable => StackwellRuntime.IsConfigUnreadable ? "BuildConfig.json"
        : StackwellRuntime.NakamaHost.Trim() is { Length: > 0 } host && AddressOf(host) is null ? host
        : null;

    /// <summary>Names to the player what can't be read: a game that went on without would be alone in a world of its own.</summary>
    public static Task Check() => Unreadable is { } culprit ? throw ServerStartException.SettingUnreadable(culprit) : Task.CompletedTask;

    static Uri? AddressOf(string host)
    {
        host = host.Trim();
        if (host == "" || StackwellRuntime.Config is not { } config)
            return null;
        var isWhole = host.Contains(SchemeEnd);
        if (!Uri.TryCreate(isWhole ? host : config.ServerScheme + SchemeEnd + host, UriKind.Absolute, out var address)
            || address is not { Host.Length: > 0, Scheme: "http" or "https" })
            return null;

        // The default port is left out of an address's own text, but not of what was written.
        var namesPort = isWhole || !address.IsDefaultPort || host.TrimEnd('/').EndsWith($":{address.Port}", StringComparison.Ordinal);
        return new UriBuilder(address.Scheme, address.Host, namesPort ? address.Port : config.ServerPort).Uri;
    }
}
