using System.Globalization;

namespace Brelta.Client;

// Makes the seats of a match out of the records of its players.
public sealed partial class MatchStateHandler
{
    static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>Turns the table until the player of this device sits first; the others keep the server's order.</summary>
    /// <param name="records">One for each entry of the roster, in its order.</param>
    /// <returns>The local player's place in the roster, and the seats.</returns>
    public async Task<(int LocalPosition, List<GamePlayerInfo> Seats)> SetPlayerConfigs(
        IReadOnlyList<PlayerNetworkData> roster, IReadOnlyList<PlayerInfo> records, int seatCount, bool forceFetchOwnRecord)
    {
        if (roster.Count(entry => entry.IsLocal) != 1 || roster.Count > seatCount || records.Count < roster.Count)
            throw new InvalidOperationException("The players of the match and their records don't fit together.");

        var localPosition = roster.TakeWhile(entry => !entry.IsLocal).Count();
        List<GamePlayerInfo> seats = [.. Enumerable.Range(0, seatCount).Select(_ => new GamePlayerInfo())];
        foreach (var (position, entry) in roster.Index())
        {
            var record = records[position];
            var index = (position - localPosition + seatCount) % seatCount;
            var side = roster.First(other => other.UserId == record.UserId).side;
            var seat = seats[index] = await SetGamePlayerInfo(record, isLocal: index == 0, side, forceFetchOwnRecord);
            seat.playerColorType = (PlayerColorType)record.color;
            seat.isBot = record.bot;
            seat.playerIndex = index;
            seat.globalSeatIndex = position;
            seat.isServerBot = entry.serverBot;
        }

        return (localPosition, seats);
    }

    public async Task<GamePlayerInfo> SetGamePlayerInfo(
        PlayerInfo record, bool isLocal, int side, bool forceFetchOwnRecord, bool includeOwnedStickerPacks = true)
    {
        if (isLocal && forceFetchOwnRecord)
            record = (await Data.GetThisPlayerData(forceFetch: true, showLoading: false))?.CopyForMatch() ?? record;
        NormalizePlayerInfoCosmetics(record);
        var seat = await SeatOf(record);
        seat.side = side;
        if (isLocal && includeOwnedStickerPacks)
            await AddOwnedStickerPacks(seat);
        return seat;
    }

    /// <summary>The seat of a player in a match that this device decides. Without a server everybody owns the first sticker packs.</summary>
    public async Task<GamePlayerInfo> SetOfflineConfig(PlayerInfo record)
    {
        var seat = await SeatOf(record);
        seat.ownedPicStickerPackIds = [1];
        seat.ownedTextStickerPackIds = [1];
        return seat;
    }

    static async Task<GamePlayerInfo> SeatOf(PlayerInfo record)
    {
        record.levelUpThreshold = Loader.GetLevelupThreshold(record.level);
        if (record.bot)
            ApplyBotProfileFallbackStats(record);
        var seat = new GamePlayerInfo
        {
            playerInfo = record,
            isBot = record.bot,
            picStickerConfigList = SocialContent.Stickers.pictures,
            textStickerConfigList = SocialContent.Stickers.texts,
        };
        await Data.DressSeat(seat);
        return seat;
    }

    /// <summary>A match can be played without stickers.</summary>
    static async Task AddOwnedStickerPacks(GamePlayerInfo seat)
    {
        try
        {
            var inventory = await Data.GetInventory(showLoading: false);
            seat.ownedPicStickerPackIds = [.. inventory?.image_sticker_packs ?? []];
            seat.ownedTextStickerPackIds = [.. inventory?.text_sticker_packs ?? []];
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(MatchStateHandler), $"The own sticker packs could not be read: {error.Message}");
        }
    }

    /// <summary>Gives whoever never chose a look the first of each kind.</summary>
    public static void NormalizePlayerInfoCosmetics(PlayerInfo record)
    {
        if (record.UserId == GameManager.BankUserId)
            return;
        record.current_avatar = Math.Max(1, record.current_avatar);
        record.current_board = Math.Max(1, record.current_board);
        record.current_banner = Math.Max(1, record.current_banner);
        record.current_frame = Math.Max(1, record.current_frame);
        record.current_logo = Math.Max(1, record.current_logo);
        record.current_dice = Math.Max(1, record.current_dice);
        record.current_pawn = Math.Max(1, record.current_pawn);
    }

    public static void CheckDisconnection(GamePlayerInfo seat, bool isDisconnected) => seat.isDisconnectedFromGame = isDisconnected;
}
