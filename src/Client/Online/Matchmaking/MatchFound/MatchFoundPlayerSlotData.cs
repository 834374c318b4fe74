namespace Brelta.Client;

/// <summary>One player as the transition shows them.</summary>
/// <param name="Color">Of the seat or, two against two, of its side.</param>
/// <param name="PlayerIndex">The seat on this device.</param>
public sealed record MatchFoundPlayerSlotData(PlayerInfo PlayerInfo, PlayerColorType Color, int PlayerIndex, bool IsLocal)
{
    [Spare]
    public string? PlayerName => PlayerInfo.playerName;

    [Spare]
    public int Level => PlayerInfo.level;
}
