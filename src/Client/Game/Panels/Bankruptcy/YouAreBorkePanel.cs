namespace Brelta.Client;

/// <summary>
/// The person at this device is out while others play on: how far they got, what it brings them, and whether they watch on or
/// go home. The last to drop out sees only how it happened, for the match ends with that.
/// </summary>
public sealed class YouAreBorkePanel : GameUIPopup
{
    public readonly Button homeButton = new("gameover.home", Tone.Blue, "house") { Grow = 1 };
    public readonly Button watchButton = new("game.watch_on", Tone.Green, "eyes") { Grow = 1 };

    readonly YouAreBrokePanelAnimation panelIntroAnimation;
    readonly TextPrefab rankSubtitleText = new(fontSize: 50) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MaxLines = 2, MinFontSize = 34 };
    readonly RewardBoard rewardContainer = new();

    public YouAreBorkePanel()
    {
        playSoundForOpenAndClose = false;
        panelIntroAnimation = Add(new YouAreBrokePanelAnimation(rankSubtitleText, rewardContainer, homeButton, watchButton));
        homeButton.Pressed = OnHomeClicked;
        watchButton.Pressed = OnWatchClicked;
    }

    static GameManager? Manager => GameManager.Instance;

    /// <summary>What happened is being shown, and the end of the match waits for it.</summary>
    public bool IsRunnerUpIntroActive { get; private set; }

    /// <param name="runnerUpFinish">The match ends with this seat: no place, no rewards and nothing to watch.</param>
    /// <param name="deliverGameOverAfterIntro">The standings of two teams follow at once.</param>
    public void OpenForBroke(Player brokePlayer, bool runnerUpFinish, GameRewards? rewards, bool deliverGameOverAfterIntro = false)
    {
        ApplyRankSubtitle(runnerUpFinish ? 0 : GetPlacementRank(brokePlayer));
        rewardContainer.Active = rewards is not null && !runnerUpFinish;
        RefreshAuthoritativeRewardDisplay(rewards);
        Open();
        Run(() => RunIntro(endsMatch: runnerUpFinish || deliverGameOverAfterIntro));
    }

    static int GetPlacementRank(Player seat) => Manager?.GetAuthoritativePlacementRank(seat) ?? 0;

    void ApplyRankSubtitle(int place) =>
        rankSubtitleText.SetText(place > 0 ? LocalizationManager.GetFormatted("game.with_rank", LocalizationManager.Get($"ordinal.{place}")) : "");

    /// <summary>Shows the server's rewards, which may come after the panel.</summary>
    public void RefreshAuthoritativeRewardDisplay(GameRewards? rewards)
    {
        if (rewards is null || !rewardContainer.Active)
            return;
        var isBoosterActive = Manager?.thisPlayer?.config.playerInfo.IsBoosterActive == true;
        rewardContainer.ApplyDisplayTexts(rewards, isBoosterActive, isInClan: ServiceLocator.Get<AllData>().GetCurrentGroup is not null);
    }

    async Task RunIntro(bool endsMatch)
    {
        IsRunnerUpIntroActive = endsMatch;
        await panelIntroAnimation.Play(skipHeader: endsMatch);
        if (!IsRunnerUpIntroActive)
            return;
        IsRunnerUpIntroActive = false;
        Manager?.NotifyRunnerUpBrokeIntroFinished();
    }

    public override void Close()
    {
        IsRunnerUpIntroActive = false;
        base.Close();
    }

    void OnWatchClicked()
    {
        Close();
        if (Manager is { } manager && !manager.TryDeliverPendingGameOverAfterLocalBrokePanelDismiss())
            manager.thisPlayer?.EnableBrokeSpectatorHomeButton();
    }

    void OnHomeClicked()
    {
        homeButton.Interactable = watchButton.Interactable = false;
        Close();
        if (Manager is { } manager)
            Run(manager.LeaveBrokeMatchToHomeAsync);
    }
}
