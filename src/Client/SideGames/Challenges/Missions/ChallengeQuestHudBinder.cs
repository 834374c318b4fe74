/*
 * Shows mission progress over a match as a banner that slides in, stays and slides out. It
 * registers with AllData on its first frame; from then on AllData calls PresentFromReport for news
 * and sets the menu button, whose press shows the current mission without animating its bar. One
 * sequence at a time drives the banner: SlideIn and DismissWithCloseAnimation go through
 * StartOver, which kills the one before. HideImmediate ends each run and puts the container back
 * to its hidden state.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The mission in a match: a banner that slides in when it has come on, and a button in the menu that calls it.</summary>
public sealed class ChallengeQuestHudBinder : Node
{
    const double AnimationDuration = 0.35, FillAnimDuration = 0.4, StayDuration = 2;
    const float ButtonSize = MenuPanel.StripHeight;

    /// <summary>
    /// An offset from the container's place, so Vector2.Zero is where the banner rests and this
    /// lies 380 above it.
    /// </summary>
    static readonly Vector2 hidden = new(0, -380);

    public readonly MissionSummary summary = new() { Grow = 1 };
    public readonly Image rewardDiceRoot = new("die") { Width = 96, Height = 96 };

    /// <summary>The scene puts it into the menu, which the match's dialogs cover. The banner comes in front of them.</summary>
    public readonly IconButton showCurrentQuestButton = new("bullseye", Tone.White, ButtonSize) { Active = false };

    /// <summary>Below the menu's other banners, since one landing may bring two; in a wide window beside the board.</summary>
    public readonly Card container = new() { Place = Place.TopStart(828, 184, 126, 136), Padding = new Edges(28, 14), Offset = hidden, Active = false };

    /// <summary>
    /// The run now moving the banner, kept so that the next one can stop it.
    /// </summary>
    Sequence? sequence;

    public ChallengeQuestHudBinder()
    {
        container.Add(new Row { Gap = 24, Children = [summary, rewardDiceRoot] });
        container.Pressed = DismissWithCloseAnimation;
        showCurrentQuestButton.Place = Place.TopEnd(ButtonSize, ButtonSize, ButtonSize + 42, 26);
        showCurrentQuestButton.Pressed = OnShowCurrentQuestClicked;
        Add(container);
    }

    static AllData Data => ServiceLocator.Get<AllData>();

    protected override void OnFirstFrame()
    {
        // Only now is it known what kind of match this is.
        Data.RegisterChallengeQuestHudBinder(this);
        // The rows are asked for again only in an online match whose socket is open.
        if (GameManager.Instance is { IsOnlineOrFakeOnline: true } && ServiceLocator.Get<NetworkGameManager>().IsSocketOpen)
            Run(() => Data.RefreshAllActiveMinigamesAsync());
    }

    public void SetCurrentQuestButtonActive(bool isActive) => showCurrentQuestButton.Active = isActive;

    public void PresentFromReport(ChallengesQuestReportResponse report, int previousMissionCurrent)
    {
        var state = new ChallengeQuestState(report) { title = ChallengeQuestState.TitleOr(report.LocalizedMissionTitle, "challenge.mission") };
        // The same state with the old count: from 1 to 2 out of 4 the bar grows from 0.25 to 0.5.
        var from = (state with { current = previousMissionCurrent }).Progress01;
        var steps = SlideIn(state);
        // Has to follow SlideIn, whose summary.Show has already set the bar to the new share.
        summary.progressFill.Value = from;
        AudioManager.Play(report.mission_completed ? "QuestCompleted" : "QuestProgress");
        steps.Add(Tween.Value(this, from, state.Progress01, FillAnimDuration, share => summary.progressFill.Value = share, Ease.OutQuad));
        // Queued behind the fill, so the banner turns to its completed look when the bar has
        // reached its end.
        if (report.mission_completed)
            steps.Call(() => ApplyCompletedVisuals(withDice: report.dice_granted_for_mission > 0));
        SlideOut(steps.Wait(StayDuration));
    }

    /// <summary>
    /// The count is capped at the target, since a state made from a row may hold more: 5 of 4 is
    /// shown as 4 of 4.
    /// </summary>
    public void PresentCurrentQuest(ChallengeQuestState state) =>
        SlideOut(SlideIn(state with { current = Math.Min(state.current, state.target) }).Wait(StayDuration));

    public void DismissWithCloseAnimation()
    {
        // StartOver drops what is left of the stay, so the banner leaves at once; a hidden banner
        // is left alone.
        if (container.Active)
            SlideOut(StartOver());
    }

    public void HideImmediate()
    {
        ResetVisualState();
        container.Offset = hidden;
        container.Active = false;
    }

    void OnShowCurrentQuestClicked()
    {
        // Asked anew at each press, as the mission may have ended since the button was turned on;
        // then the button goes away.
        if (Data.TryGetActiveChallengeQuestState(out var state))
            PresentCurrentQuest(state);
        else
            SetCurrentQuestButtonActive(false);
    }

    void ResetVisualState()
    {
        // The old run ends in HideImmediate and would otherwise hide the banner that follows it.
        sequence?.Kill();
        foreach (var punched in new Node[] { summary.medal, rewardDiceRoot })
        {
            Host.Tweens.Kill(punched);
            // A punch that is killed halfway leaves its picture at some other size.
            punched.Scale = Vector2.One;
        }
    }

    Sequence StartOver()
    {
        ResetVisualState();
        return sequence = new Sequence(this);
    }

    Sequence SlideIn(ChallengeQuestState state)
    {
        summary.Show(state);
        // Takes off the completed look that an earlier banner may have left, before this one is
        // seen.
        summary.LooksCompleted = false;
        container.Selected = false;
        container.Active = true;
        return StartOver().Add(container.MoveTo(Vector2.Zero, AnimationDuration, Ease.OutBack));
    }

    void SlideOut(Sequence steps) => steps.Add(container.MoveTo(hidden, AnimationDuration, Ease.InBack)).Then(HideImmediate);

    void ApplyCompletedVisuals(bool withDice)
    {
        summary.LooksCompleted = container.Selected = true;
        summary.medal.PunchScale(0.12f, 0.28, vibrato: 6, elasticity: 0.9f);
        if (withDice)
            rewardDiceRoot.PunchScale(0.35f, 0.35, vibrato: 6, elasticity: 0.9f);
    }
}
