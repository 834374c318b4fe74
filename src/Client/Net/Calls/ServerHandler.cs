namespace Brelta.Client;

/// <summary>Every call to the game server goes through here.</summary>
public partial class ServerHandler(NakamaConnection connection, StaticData staticData)
{
    readonly StaticData staticData = staticData;

    public bool IsConnected => connection.IsConnected;

    /// <summary>Tells the server which variant of an experiment is the player's. Its answer says which one it keeps.</summary>
    public virtual Task<ServerResult<string>> UpdateUserAbTest(string experimentKey, string variant, string gaId, bool force) =>
        Task.FromResult(new ServerResult<string>(Success: false, ""));
}
