namespace Brelta.Client;

// The seats that can't pay any more, in the order in which they dropped out. It decides the places of the match.
public partial class GameManager
{
    /// <summary>Despite its name, the seconds before the sound.</summary>
    const double BrokeSoundVolume = 0.45;

    public readonly List<Player> brokeOrder = [];

    /// <param name="playSound">False for one that happened before the match was entered again.</param>
    public void RegisterBroke(Player player, bool playSound = true)
    {
        if (IsRegisteredAsBroke(player))
            return;
        StopAllTurnTimeoutAudio();
        brokeOrder.Add(player);
        if (player.isThisPlayer && playSound)
            AudioManager.Play("Loose", BrokeSoundVolume);
        LogManager.Instance?.AddLog(logType.Broke, 0, player);
        if (IsTeamFullyBroke(SideOf(player)))
            LogManager.Instance?.AddTeamBrokeLog(SideOf(player));
        ScheduleRichestRecalculation(RichestRecalcAfterMoneyFxSeconds);
        TryTriggerBankRentDoubleAfterSecondBroke();
        TryDeliverPendingGameOverAfterBrokePrelude();
        ClaimPlaceOnceSettled();
    }

    void RestoreBrokeOrder(string userIds)
    {
        var broke = ActivePlayers.Where(seat => seat.isBroke).ToList();
        brokeOrder.AddRange(userIds.Split(',').Select(FindPlayerByUserId).OfType<Player>().Where(broke.Contains));
        // Older saves don't know the order.
        brokeOrder.AddRange(broke.Except(brokeOrder).ToList());
        // The match may have been left while the bank was still taking the tiles.
        foreach (var seat in is2Versus2Mode ? [] : broke)
            boardManager!.ResetPlayerTiles(seat, convertToBankForSale: true);
    }

    public bool IsRegisteredAsBroke(Player player) => brokeOrder.Contains(player);

    /// <summary>Nobody is left to play against.</summary>
    public bool IsLastBroke => GetAlivePlayerCount() < 2;

    /// <summary>The first to drop out is 1; 0 for a seat that still plays.</summary>
    public int GetBrokeRank(Player player) => brokeOrder.IndexOf(player) + 1;

    /// <summary>The place that a seat has reached when it drops out: the first of four is fourth. 0 for a seat that still plays.</summary>
    [Spare]
    public int GetMidMatchBrokePlacementRank(Player player) => GetBrokeRank(player) is > 0 and var rank ? activePlayerCount - rank + 1 : 0;

    /// <summary>The place for which it is rewarded: two against two, a team that is out is second.</summary>
    public int GetAuthoritativePlacementRank(Player player)
    {
        if (player == thisPlayer && placeByServer > 0)
            return placeByServer;
        var place = GetPlayersRankedByBrokeOrder().IndexOf(player) + 1;
        return !is2Versus2Mode || place == 0 ? place
            : place > 2 || IsRegisteredAsBroke(player) ? 2
            : 1;
    }

    /// <summary>The last to drop out before the winner: the match ends with it.</summary>
    public bool IsRunnerUpMidMatchBrokePlacement(Player player) => GetBrokeRank(player) == activePlayerCount - 1;

    void StopAllTurnTimeoutAudio()
    {
        foreach (var seat in ActivePlayers)
            seat.StopTurnTimeoutWarning();
    }
}
