/*
 * Fits the end-of-match panel to two teams by replacing the steps that the base panel leaves open.
 * The base calls OrderPlayersForDisplay first, and the winning side found there is kept in
 * winningSide. The reward ranks and the colour of the doors read that field afterwards, so the
 * ordering has to run before them.
 */
namespace Brelta.Client;

/// <summary>The standings of two teams: the winners stand in front, and everybody is first or second.</summary>
public sealed class GameOverPanel2Vs2 : GameOverPanel
{
    const int WinnerRewardRank = 1;
    const int LoserRewardRank = 2;

    readonly AnimationGameOverPanel2Vs2 doors;
    int? winningSide;

    public GameOverPanel2Vs2() : this(new AnimationGameOverPanel2Vs2()) { }

    GameOverPanel2Vs2(AnimationGameOverPanel2Vs2 animation) : base(animation) => doors = animation;

    protected override List<Player> OrderPlayersForDisplay(IReadOnlyList<Player> players, IReadOnlyDictionary<Player, int>? serverRanks, GameOverResult? myResult)
    {
        winningSide = Manager?.Resolve2Vs2WinningTeamSide(serverRanks ?? new Dictionary<Player, int>(), myResult);
        return GameManager.OrderPlayersFor2Vs2GameOverPanel(players, winningSide);
    }

    /// <summary>
    /// The slot plays no part: both winners get 1 and both losers 2, where the base could count up
    /// to 4.
    /// </summary>
    protected override int ResolveRewardRank(Player seat, int slotIndex, IReadOnlyDictionary<Player, int>? serverRanks, GameOverResult? myResult) =>
        GameManager.SideOf(seat) == winningSide ? WinnerRewardRank : LoserRewardRank;

    protected override PlayerColorType GetPlayerDisplayColor(Player seat) => TwoVsTwoTeamSides.ToTeamColor(GameManager.SideOf(seat));

    /// <summary>
    /// Without a known winning side the doors take the colour of the local player's own team, which
    /// needs a local player to be there.
    /// </summary>
    protected override void ConfigurePanelBeforeAnimations() =>
        doors.ConfigureForWinningTeam(TwoVsTwoTeamSides.ToTeamColor(winningSide ?? GameManager.SideOf(Manager!.thisPlayer!)));

    protected override Task RunPreDisplaySequenceAsync() => doors.PlayTeamDoorsSequenceAsync();
}
