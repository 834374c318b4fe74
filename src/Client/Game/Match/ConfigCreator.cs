namespace Brelta.Client;

/// <summary>Makes a seat of a player's record.</summary>
public static class ConfigCreator
{
    /// <summary>Makes a seat with the looks that its player wears.</summary>
    public static async Task<GamePlayerInfo> CreateGamePlayerInfo(PlayerInfo record)
    {
        var seat = new GamePlayerInfo { playerInfo = record, isBot = record.bot };
        await ServiceLocator.Get<AllData>().DressSeat(seat);
        if (record.bot)
            record.invite_code = MatchStateHandler.NewBotCode();
        return seat;
    }
}
