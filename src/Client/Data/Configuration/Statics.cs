using System.Globalization;

namespace Brelta.Client;

/// <summary>What the server tells every player alike.</summary>
public sealed class Statics
{
    /// <summary>The address of the page on which players get help.</summary>
    public string? goftino;

    public StaticsGameEntry gameEntry = new();
    public StaticsGameRewards gameRewards = new();

    public int GetGameEntryCoinCost(GameMode mode) => GameModeDifficultyRules.IsTwoVsTwo(mode) ? gameEntry.Online2Vs2 : gameEntry.Online4Player;

    /// <summary>Two against two, place 1 is the winning team and place 2 the other.</summary>
    public StaticsPlaceReward? TryGetPlaceReward(GameMode mode, int rank) => GameModeDifficultyRules.IsTwoVsTwo(mode)
        ? rank switch { 1 => gameRewards.Online2Vs2.winningTeam, 2 => gameRewards.Online2Vs2.losingTeam, _ => null }
        : rank < 1 ? null
        : gameRewards.Online4Player.GetValueOrDefault(rank.ToString(CultureInfo.InvariantCulture));
}
