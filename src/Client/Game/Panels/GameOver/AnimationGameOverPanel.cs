using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The stage of the standings and how everything comes onto it: first the outcome, then the players one after another, then
/// what was earned, and the way home last. The layout knows where all parts belong; here they only wait away from their places.
/// </summary>
public class AnimationGameOverPanel : Node
{
    const double ResultTextsDelay = 1.6, ResultTextsDuration = 0.5;
    const double PlayerRankSlideDuration = 0.45;
    const float PlayerRankOffScreenX = -500;
    const double HomeButtonDuration = 0.4;

    static readonly Vector2 HomeButtonInitialLocal = new(0, 200);
    static readonly double[] PlayerRankDelays = [2.0, 2.2, 2.4, 2.6];

    readonly OutcomeStage stage = new() { Height = 410 };
    readonly Ribbon resultTexts = new() { Height = 128 };
    readonly Column playerRankRows = new() { Gap = 20 };
    RewardBoard rewardsWoodBackground = null!;
    Button homeButton = null!;

    /// <summary>After how many seconds the way home opens.</summary>
    public double homeButtonEnterDelay = 6;

    protected AnimationGameOverPanel(Node backdrop)
    {
        Blocks = true;
        Backdrop = Add(backdrop);
    }

    public AnimationGameOverPanel() : this(new Background(Background.Match)) { }

    /// <summary>What hides the match.</summary>
    protected Node Backdrop { get; }

    protected virtual IReadOnlyList<double> GetPlayerRankDelays() => PlayerRankDelays;

    protected virtual string WinOutcomeTextKey => "gameover.won";

    protected virtual string LoseOutcomeTextKey => "gameover.lost";

    /// <summary>Several people share the device: one of them has won, and it says who.</summary>
    public string? WinnerName { get; set; }

    /// <summary>Where the first half of the players ends, for what stands behind them.</summary>
    protected float MiddleOfRows => FromScreen(playerRankRows.ScreenRect.Center).Y;

    public void Furnish(IEnumerable<Node> players, RewardBoard rewards, Button home)
    {
        rewardsWoodBackground = rewards;
        homeButton = home;
        foreach (var player in players)
            playerRankRows.Add(player);
        Add(new Column
        {
            Place = Place.Fill().Upright,
            Padding = new Edges(48, 20, 48, 30),
            Gap = 26,
            Along = Align.Center,
            Children = [stage, resultTexts, playerRankRows, rewards, new Row { Padding = new Edges(120, 0), Children = [home] }],
        });
        home.Grow = 1;
        Add(stage.Sparks);
        PrepareInitialState();
    }

    /// <summary>Hides all parts, for them to arrive one after the other.</summary>
    void PrepareInitialState()
    {
        resultTexts.Scale = Vector2.Zero;
        var side = RightToLeft ? -1 : 1;
        foreach (var row in playerRankRows.Children)
        {
            row.Offset = new Vector2(side * PlayerRankOffScreenX, 0);
            row.Alpha = 0;
        }
        rewardsWoodBackground.PrepareInitialState();
        homeButton.Offset = HomeButtonInitialLocal;
        homeButton.Alpha = 0;
    }

    public void CoverTheTable()
    {
        Backdrop.Alpha = 0;
        Backdrop.FadeTo(1, 0.25).OnRealTime();
    }

    /// <summary>Ends when everything has arrived.</summary>
    public async Task PlayPanelAnimations(bool animateRewards)
    {
        KillPanelTweens();
        PrepareInitialState();
        await PlayPrePanelSequenceAsync();
        List<Tween> motions = [resultTexts.ScaleTo(1, ResultTextsDuration, Ease.OutBack).After(ResultTextsDelay)];
        foreach (var (row, delay) in playerRankRows.Children.Zip(GetPlayerRankDelays()))
            motions.Add(Arrive(row, PlayerRankSlideDuration, delay));
        if (animateRewards)
            motions.AddRange(rewardsWoodBackground.Arrive());
        motions.Add(Arrive(homeButton, HomeButtonDuration, homeButtonEnterDelay));
        foreach (var motion in motions)
            await motion.OnRealTime();
    }

    void KillPanelTweens()
    {
        foreach (var part in playerRankRows.Children.Append(resultTexts).Append(homeButton))
            Host.Tweens.Kill(part);
    }

    protected virtual Task PlayPrePanelSequenceAsync() => Task.CompletedTask;

    /// <summary>To its place, becoming visible on the first stretch of the way.</summary>
    internal static Tween Arrive(Node part, double seconds, double delay)
    {
        part.FadeTo(1, seconds / 3).After(delay).OnRealTime();
        return part.MoveTo(Vector2.Zero, seconds, Ease.OutBack).After(delay);
    }

    public void PlayWinAnimations()
    {
        if (WinnerName is { } name)
            resultTexts.ShowWinner(name);
        else
            resultTexts.Show(WinOutcomeTextKey, hasWon: true);
        stage.Celebrate();
    }

    public void PlayLoseAnimation()
    {
        resultTexts.Show(LoseOutcomeTextKey, hasWon: false);
        stage.Console();
    }
}
