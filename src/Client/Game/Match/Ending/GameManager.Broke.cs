namespace Brelta.Client;

// The seats that can't pay any more, in the order in which they dropped out. It decides the places of the match.
public partial class GameManager
{
    const double BrokeSoundDelay = 0.45;

    public readonly List<Player> brokeOrder = [];

    /// <param name="playSound">False for one that happened before the match was entered again.</param>
    public void RegisterBroke(Player player, bool playSound = true)
    {
        if (brokeOrder.Contains(player))
            return;
        StopAllTurnTimeoutAudio();
        brokeOrder.Add(player);
        if (player.isThisPlayer && playSound)
            AudioManager.Play("Loose", BrokeSoundDelay);
        LogManager.Instance?.AddLog(logType.Broke, 0, player);
        if (is2Versus2Mode && IsTeamSideFullyBroke(SideOf(player)))
            LogManager.Instance?.AddTeamBrokeLog(SideOf(player));
        After(RichestRecalcAfterMoneyFxSeconds, CacluateRichestPlayer, ClockKind.Real);
        TryTriggerBankRentDoubleAfterSecondBroke();
        TryDeliverPendingGameOverAfterBrokePrelude();
    }

    /// <summary>The first to drop out is 1; 0 for a seat that still plays.</summary>
    public int GetBrokeRank(Player player) => brokeOrder.IndexOf(player) + 1;

    /// <summary>The place that a seat has reached when it drops out: the first of four is fourth. 0 for a seat that still plays.</summary>
    public int GetMidMatchBrokePlacementRank(Player player) => GetBrokeRank(player) is > 0 and var rank ? activePlayerCount - rank + 1 : 0;

    /// <summary>The place for which it is rewarded: two against two, a team that is out is second.</summary>
    public int GetAuthoritativePlacementRank(Player player) => is2Versus2Mode && GetBrokeRank(player) > 0 ? 2 : GetMidMatchBrokePlacementRank(player);

    /// <summary>The last to drop out before the winner: the match ends with it.</summary>
    public bool IsRunnerUpMidMatchBrokePlacement(Player player) => GetBrokeRank(player) == activePlayerCount - 1;

    void StopAllTurnTimeoutAudio()
    {
        foreach (var seat in ActivePlayers)
            seat.StopTurnTimeoutWarning();
    }
}
