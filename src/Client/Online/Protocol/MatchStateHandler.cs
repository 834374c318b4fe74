namespace Brelta.Client;

/// <summary>Turns records and messages into the state of a match.</summary>
public sealed partial class MatchStateHandler
{
    /// <summary>The seat of a player in a match that this device decides. Without a server everybody owns the first sticker packs.</summary>
    public Task<GamePlayerInfo> SetOfflineConfig(PlayerInfo player)
    {
        player.levelUpThreshold = Loader.GetLevelupThreshold(player.level);
        if (player.bot)
            ApplyBotProfileFallbackStats(player);
        return Task.FromResult(new GamePlayerInfo
        {
            playerInfo = player,
            picStickerConfigList = SocialContent.Stickers.pictures,
            textStickerConfigList = SocialContent.Stickers.texts,
            ownedPicStickerPackIds = [1],
            ownedTextStickerPackIds = [1],
        });
    }
}
