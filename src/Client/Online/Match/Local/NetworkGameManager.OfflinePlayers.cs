namespace Brelta.Client;

// Who sits at the table of a match on this device.
public sealed partial class NetworkGameManager
{
    /// <param name="own">The player of this device, if the server ever told who that is.</param>
    public static async Task<List<PlayerInfo>> BuildOfflinePlayers(GameMode mode, PlayerInfo? own, int count)
    {
        var sharesDevice = mode == GameMode.OfflinePlayer;
        var first = own?.CopyForMatch() ?? new PlayerInfo { level = 1 };
        if (string.IsNullOrWhiteSpace(first.playerName))
            first.playerName = LocalizationManager.Get(sharesDevice ? "game.player1" : "common.player");
        if (string.IsNullOrWhiteSpace(first.UserId))
            first.UserId = $"offline_local_{NumberFor(seat: 0)}";
        MatchStateHandler.NormalizePlayerInfoCosmetics(first);
        if (mode.IsFakeOnline)
            return [first, .. await CreateRandomPlayerInfo(count - 1)];

        // When somebody joined the server means nothing in a match without it.
        first.entranceTimestamp = 0;
        List<PlayerInfo> players = [first];
        for (var seat = 1; seat < count; seat++)
        {
            var player = new PlayerInfo
            {
                UserId = $"offline_{(sharesDevice ? "player" : "bot")}_{NumberFor(seat)}",
                playerName = sharesDevice ? Numbered("common.player", seat + 1) : Numbered("game.bot", seat),
                bot = !sharesDevice,
                level = 1,
            };
            MatchStateHandler.NormalizePlayerInfoCosmetics(player);
            players.Add(player);
        }

        return players;
    }

    static string Numbered(string key, int number) => LocalizationManager.GetFormatted("game.numbered_name", LocalizationManager.Get(key), number);

    /// <summary>Any number up to 999,999, but never the same for two seats.</summary>
    static int NumberFor(int seat) => Host.Current.Random.Next(1, 250_000) * 4 + seat;
}
