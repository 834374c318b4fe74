/*
 * Fetches the configuration that the server keeps per region and reports the player's experiment
 * variant. Most fetches go through Raw, which hands back the reply as text for the caller to
 * parse.
 */
namespace Brelta.Client;

// What the server tells every player of a region alike.
public partial class ServerHandler
{
    /// <summary>
    /// Read anew for each request, so a changed account region counts from the next fetch on.
    /// </summary>
    static string Region => LocalizationManager.AccountRegionCode;

    public Task<ServerResult<string>> FetchGameConfigBlob(string key, int? timeoutMs = null) =>
        Raw("get_game_config_blob", new { key, region = Region }, $"{FailedTo}FetchGameConfigBlob ({key}):", timeoutMs: timeoutMs);

    /// <summary>
    /// This and Statics pass the connect timeout; Rules and Insults pass none.
    /// </summary>
    public Task<ServerResult<string>> FetchGameInfo() => FetchGameConfigBlob("gameInfo", ConnectRpcTimeoutMs);

    public Task<ServerResult<string>> FetchStatics() => FetchGameConfigBlob("Statics", ConnectRpcTimeoutMs);

    public Task<ServerResult<string>> FetchRules() => FetchGameConfigBlob("Rules");

    public Task<ServerResult<string>> FetchInsults() => FetchGameConfigBlob("Insults");

    [Spare]
    public Task<ServerResult<string>> FetchGameConfig(int? timeoutMs = null) =>
        Raw("get_game_config", new { region = Region }, FailedTo + "FetchGameConfig: ", timeoutMs: timeoutMs);

    [Spare]
    public Task<ServerResult<string>> FetchHomeInitialData(int? timeoutMs = null) =>
        Raw("home_get_initial_data", new { region = Region }, FailedTo + "FetchHomeInitialData: ", timeoutMs: timeoutMs);

    /// <summary>Tells the server which variant of an experiment is the player's. Its answer says which one it keeps.</summary>
    public virtual Task<ServerResult<string>> UpdateUserAbTest(string? experimentKey, string? variant, string? gaId, bool force)
    {
        // A missing gaId is sent as empty text, while a missing variant stays null.
        var value = new { id = gaId ?? "", ab_test_type = 1, details = variant };
        // Without a key the report is for the rewards experiment.
        var payload = new { key = experimentKey ?? AnalyticsManager.AbRewardsExperimentKey, force, value };
        // A missing reply becomes empty text, so success doesn't promise an answer to read.
        return Attempt(FailedTo + "UpdateUserAbTest: ", async () => await Send("update_user_ab_test", payload, ConnectRpcTimeoutMs) ?? "", "");
    }

    /// <summary>
    /// The threshold is asked for by level alone; no region is sent.
    /// </summary>
    [Spare]
    public Task<ServerResult<string>> GetLevelupThreshold(int level) =>
        Raw("get_level_up_threshold", new { level }, FailedTo + "fetch LevelUpThreshold data: ", failure: null);
}
