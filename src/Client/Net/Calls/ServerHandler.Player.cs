using Nakama;

namespace Brelta.Client;

// The player's record.
public partial class ServerHandler
{
    public string GetMyUsername => connection.GetUsername;

    public Task<ServerResult<IApiAccount>> GetPlayerData() => Attempt<IApiAccount>(FailedTo + "fetch Player data: ", async () =>
    {
        var account = await connection.GetAccount();
        // Only the id: the whole account lists the device id, with which anybody could log in.
        Log.Info(nameof(ServerHandler), $"result::: {account?.User?.Id}");
        return account;
    });

    /// <param name="onChanged">Hears the user's id, whether they are online, and whether in a match.</param>
    public static void UpdatePlayerInfosByStats(IStatus? status, IEnumerable<PlayerInfo>? players, Action<string, bool, bool>? onChanged = null)
    {
        foreach (var presence in status?.Presences ?? [])
        {
            if (players?.FirstOrDefault(player => player.UserId == presence.UserId) is not { } player)
                continue;
            var text = presence.Status?.Trim();
            player.inGame = "ingame".Equals(text, StringComparison.OrdinalIgnoreCase);
            player.online |= player.inGame || "online".Equals(text, StringComparison.OrdinalIgnoreCase);
            onChanged?.Invoke(presence.UserId, player.online, player.inGame);
        }
    }

    /// <summary>The updated record, its gaps filled in place; the fallback itself when there is no update.</summary>
    public static PlayerInfo? FillMissingPlayerInfoFields(PlayerInfo? updated, PlayerInfo? fallback)
    {
        if (updated is null || fallback is null)
            return updated ?? fallback;
        PlayerRecordMerge.KeepIdentity(updated, fallback);
        PlayerRecordMerge.KeepProgress(updated, fallback);
        if (updated.LacksTickets)
            updated.ticketInventory = fallback.ticketInventory.Copy();
        updated.claimedLevelRewards ??= fallback.claimedLevelRewards;
        updated.claimedPlayerRewards ??= fallback.claimedPlayerRewards;
        return updated;
    }

    public Task<List<string>?> GetRandomPlayerName() =>
        Guard<List<string>?>("error in GetRandomPlayerName:: ", async () => (await Ask<BotNameListDto>("get_bot_name_list")).names, new List<string>());
}
