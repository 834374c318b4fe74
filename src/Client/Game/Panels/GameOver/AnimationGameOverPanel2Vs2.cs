using System.Numerics;

namespace Brelta.Client;

/// <summary>Two doors in the colours of the teams meet behind the standings: the winners stand before their own.</summary>
public sealed class AnimationGameOverPanel2Vs2 : AnimationGameOverPanel
{
    const double doorMeetDuration = 0.55;
    const float doorOffScreenOffset = 900;

    static readonly Ease doorMeetEase = Ease.OutCubic;
    static readonly double[] TeamPlayerRankDelays = [2.0, 2.15, 2.55, 2.7];

    readonly TeamDoor topTeamDoor = new(isTop: true);
    readonly TeamDoor bottomTeamDoor = new(isTop: false);
    bool teamDoorsPlayed;

    public AnimationGameOverPanel2Vs2() : base(new Node()) => Backdrop.Add(bottomTeamDoor, topTeamDoor);

    protected override IReadOnlyList<double> GetPlayerRankDelays() => TeamPlayerRankDelays;

    protected override string WinOutcomeTextKey => "gameover.team_won";

    protected override string LoseOutcomeTextKey => "gameover.team_lost";

    public void ConfigureForWinningTeam(PlayerColorType winner)
    {
        topTeamDoor.Team = winner;
        bottomTeamDoor.Team = winner == PlayerColorType.Red ? PlayerColorType.Blue : PlayerColorType.Red;
    }

    protected override Task PlayPrePanelSequenceAsync() => PlayTeamDoorsSequenceAsync();

    /// <summary>Closes the doors. They do so only once, and then stay closed.</summary>
    public async Task PlayTeamDoorsSequenceAsync()
    {
        if (teamDoorsPlayed)
            return;
        teamDoorsPlayed = true;
        await CloseDoors();
    }

    /// <summary>The rows have moved, too, and know their places only when all is laid out.</summary>
    protected override void OnResized() => After(0, () => PlaceDoors(), ClockKind.Real);

    /// <summary>Where the doors meet.</summary>
    float PlaceDoors()
    {
        var middle = MiddleOfRows;
        topTeamDoor.Place = Place.Top(middle);
        bottomTeamDoor.Place = Place.Fill(0, middle, 0, 0);
        return middle;
    }

    Tween CloseDoors()
    {
        var middle = PlaceDoors();
        topTeamDoor.Offset = new Vector2(0, -Math.Max(doorOffScreenOffset, middle));
        bottomTeamDoor.Offset = new Vector2(0, Math.Max(doorOffScreenOffset, Size.Y - middle));
        topTeamDoor.Active = bottomTeamDoor.Active = true;
        foreach (var door in new[] { topTeamDoor, bottomTeamDoor })
            door.FadeSeal(doorMeetDuration + TeamPlayerRankDelays[1]);
        topTeamDoor.MoveTo(Vector2.Zero, doorMeetDuration, doorMeetEase).OnRealTime();
        return bottomTeamDoor.MoveTo(Vector2.Zero, doorMeetDuration, doorMeetEase).OnRealTime();
    }
}
