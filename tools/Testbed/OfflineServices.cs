using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>The game's real services without a server or a start, for a test or a page that shows one screen or one table.</summary>
public sealed class OfflineServices : ServiceRoot
{
    /// <summary>Builds them for the current game.</summary>
    /// <returns>Its store, to be filled.</returns>
    public static AllData Start(PlayerInfo? player = null, IEnumerable<GamePlayerInfo>? seats = null)
    {
        new OfflineServices().BuildServices(voiceAppSettings: null);
        var store = ServiceLocator.Get<AllData>();
        store.thisPlayer = player;
        if (seats is not null)
            store.gameConfigs = [.. seats];
        return store;
    }
}
