namespace Brelta.Client;

/// <summary>
/// What this device knows of the player and the game, kept from the last visit to the server. While the game is
/// offline nothing can be fetched, and every question about the server's data is answered with none.
/// </summary>
public sealed partial class AllData(Loader loader, ServerHandler handler, PartyNetworkGameManager partyService)
{
    readonly ServerHandler handler = handler;
    readonly PartyNetworkGameManager partyService = partyService;

    public ConnectionState connectionState = ConnectionState.Online;

    /// <summary>The player of this device, once their record was received.</summary>
    public PlayerInfo? thisPlayer;

    /// <summary>The seats of the next match.</summary>
    public List<GamePlayerInfo> gameConfigs = [];

    public int version => StackwellRuntime.GameplayVersionCode;

    public bool IsNewUser => loader.IsNewUser;

    /// <summary>A name for a made-up opponent.</summary>
    public static string GetRandomPlayerName() => $"guest{Host.Current.Random.Next(1000, 2000)}";

    public void SetHasEnteredGameAtLeastOnce() => loader.SetHasEnteredGameAtLeastOnce();

    /// <summary>The player's record; none while it was never received.</summary>
    public Task<PlayerInfo?> GetThisPlayerData(bool forceFetch = false, bool showLoading = true) => Task.FromResult(thisPlayer);

    /// <summary>What the server tells every player alike. None while it was never received.</summary>
    public Statics? statics;

    public Task<(bool Success, Statics? Statics)> FetchStatics(bool forceFetch) => Task.FromResult((statics is not null, statics));

    /// <summary>The rules that players accept. Ends with an error when they can't be had.</summary>
    public Task<GameRules> FetchRules() => Task.FromException<GameRules>(new InvalidOperationException("The rules can't be had offline."));

    /// <summary>The record of any player; none when the server doesn't answer.</summary>
    public Task<PlayerInfo?> GetPlayerInfo(string userId) => Task.FromResult((PlayerInfo?)null);

    /// <summary>None while it was never received.</summary>
    public Task<GameInfo?> FetchGameInfo(bool forceFetch, bool showLoading) => Task.FromResult((GameInfo?)null);

    /// <summary>The daily gift of the current day in Tehran. False when it can't be had.</summary>
    public Task<bool> GetDailyGiftData() => Task.FromResult(false);

    /// <summary>Fetches the daily gift anew. False when that failed.</summary>
    public Task<bool> ForceGetDailyGiftData() => Task.FromResult(false);

    /// <summary>Notes what was gained or spent in the server's log of the player; without a server there is none.</summary>
    public void AddLog(AnalyticsLogType logType, string currency, int amount, string sourceType, string sourceName) { }

    /// <summary>When the next day begins in Tehran, which is when daily gifts are renewed everywhere.</summary>
    public static DateTimeOffset GetNextTehranNoon()
    {
        var today = Host.Current.Clock.Now.ToOffset(NotificationSentDateUtility.TehranOffset);
        return new DateTimeOffset(today.Date, today.Offset).AddDays(1);
    }
}
