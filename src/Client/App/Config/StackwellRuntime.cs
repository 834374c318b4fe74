namespace Brelta.Client;

/// <summary>What the running game asks of its <see cref="BuildConfig"/>, with answers for when there is none.</summary>
public static class StackwellRuntime
{
    public const int FallbackGameplayVersionCode = 24;

    sealed class Loaded
    {
        public BuildConfig? Config = SettingsFile.Read("BuildConfig", SettingsJson.Default.BuildConfig);
        public bool IsUnreadable;

        public Loaded() => IsUnreadable = Config is null && SettingsFile.Exists("BuildConfig");
    }

    /// <summary>
    /// Reads the settings once on another thread, while the window opens. That compiles the code for it, for which the game
    /// would wait otherwise.
    /// </summary>
    public static void WarmUp() => Task.Run(() => SettingsFile.Read("BuildConfig", SettingsJson.Default.BuildConfig));

    public static BuildConfig? Config => Host.Current.Own<Loaded>().Config;

    /// <summary>There is such a file, but no settings could be read from it.</summary>
    public static bool IsConfigUnreadable => Host.Current.Own<Loaded>().IsUnreadable;

    [Spare]
    public static void SetConfigForEditor(BuildConfig? config) => (Host.Current.Own<Loaded>().Config, Host.Current.Own<Loaded>().IsUnreadable) = (config, false);

    public static int GameplayVersionCode => Config is { GameplayVersionCode: > 0 and var code } ? code : FallbackGameplayVersionCode;

    public static Market ActiveMarket => Config?.Market ?? Market.Myket;

    public static ServerEnvironment ServerEnvironment => Config?.ServerEnvironment ?? ServerEnvironment.Local;

    public static string NakamaHost => (ServerEnvironment == ServerEnvironment.Main ? Config?.MainServerHost : Config?.TestServerHost) ?? "";

    public static string ResolvedNakamaServerKey => Config?.ServerKey ?? "";
}
