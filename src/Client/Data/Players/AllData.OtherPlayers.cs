/*
 * Asks the server about other players and finds names for made-up ones. The two look-ups of a
 * player share LookUp, which turns the server's user into a PlayerInfo. The profile popup gets its
 * own response, and the list of names is kept in botnames.
 */
using Nakama;

namespace Brelta.Client;

// Looking other players up. None of them is cached, and a look-up that fails gives null.
public sealed partial class AllData
{
    /// <summary>
    /// Null until the server was asked; an empty list means that it had no answer, and stops
    /// further calls.
    /// </summary>
    List<string>? botnames;

    public async Task<PlayerInfo?> GetPlayerInfo(string? userId, bool showLoading = false) =>
        string.IsNullOrEmpty(userId) ? null : await LookUp(LoadingSource.Friends, showLoading, () => handler.GetUser(userId));

    [Spare]
    public async Task<PlayerInfo?> GetPlayerInfoByUsername(string? username) =>
        string.IsNullOrEmpty(username) ? null : await LookUp(LoadingSource.PlayerData, showLoading: true, () => handler.GetUserByUsername(username));

    async Task<PlayerInfo?> LookUp(LoadingSource source, bool showLoading, Func<Task<ServerResult<IApiUser>>> call) =>
        await WithLoading(source, showLoading, call) is { Success: true, Data: { } user } ? Loader.GetPlayerInfo(user) : null;

    /// <summary>
    /// A failure gives a response with its error set, not null.
    /// </summary>
    public async Task<GetProfilePopupDataResponse> GetProfilePopupData(string? userId, bool showLoading = true)
    {
        if (string.IsNullOrEmpty(userId))
            return new() { error = "userId is empty" };
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.GetProfilePopupData(userId));
        // The server's own error text goes before the general "failed".
        return result is { Success: true, Data: { } profile } ? profile : new() { userId = userId, error = result.Data?.error ?? "failed" };
    }

    /// <summary>A name for a made-up opponent. The server is asked for its list once, whatever it answers.</summary>
    public async Task<string> GetRandomPlayerName()
    {
        // Offline the list stays null, so a later call can still ask.
        if (connectionState == ConnectionState.Online)
            botnames ??= await handler.GetRandomPlayerName() ?? [];
        var random = Host.Current.Random;
        // The upper bound is excluded: guest1000 to guest1999.
        return botnames is { Count: > 0 } ? botnames[random.Next(botnames.Count)] : $"guest{random.Next(1000, 2000)}";
    }
}
