/*
 * Lets the player choose an online mode and leads on to matchmaking. Opening it runs CatchUp,
 * which loads the player, then the entry costs, then the rewards. A chosen card runs Choose, which
 * checks the level and then the cost, opens matchmaking if both allow it, and closes this popup.
 * OnClose decides whether the player lands on the home panel.
 */
namespace Brelta.Client;

/// <summary>The choice between the online modes, with what each costs and brings.</summary>
public sealed class LeaguePopup : Popup
{
    public readonly ModeCard fourPlayerGame = new(GameMode.Online4Player);
    public readonly ModeCard twoPlayerGame = new(GameMode.Online2Vs2);

    readonly TopBarDataElements topElemets = new() { Grow = 1 };

    /// <summary>
    /// Keeps a second press from starting another match while Choose still awaits. It stays set,
    /// since Choose ends by closing the popup.
    /// </summary>
    bool isChoosing;

    public LeaguePopup()
    {
        Blocks = true;
        closeButton = new IconButton("icon-close", Tone.Red, 96);
        var title = new TextPrefab("matchmaking.choose_mode", Look.Title) { Weight = Weight.Bold, Color = Color.White, Shadow = Look.Night, Align = TextAlign.Center };
        Add(new Background(Background.Home), new Column
        {
            Padding = new Edges(36, 36, 36, 48),
            Children =
            [
                new Row { Gap = 20, Children = [topElemets, closeButton] },
                new Column { Grow = 1, Along = Align.Center, Gap = 44, Padding = new Edges(24, 0), Children = [title, fourPlayerGame, twoPlayerGame] },
            ],
        });
        AssignButtonActions();
    }

    static AllData Data => ServiceLocator.Get<AllData>();

    ModeCard[] Cards => [fourPlayerGame, twoPlayerGame];

    void AssignButtonActions()
    {
        foreach (var card in Cards)
            card.Chosen = () => Run(() => Choose(card.Mode));
    }

    public override void OnOpen() => Run(CatchUp);

    protected override async Task CatchUp()
    {
        var player = await Await(Data.GetThisPlayerData());
        topElemets.SetData(player);
        // Without player data the cards are shown as for level 0.
        await ApplyEntryCostsAsync(player?.level ?? 0);
        ApplyRewardsFromStatics();
    }

    async Task ApplyEntryCostsAsync(int playerLevel)
    {
        foreach (var card in Cards)
            card.ShowEntry(await Await(OnlineMatchEntryUtils.GetEntryCoinCostAsync(card.Mode)), playerLevel);
    }

    /// <summary>Shows the rewards. They have come with the costs, or can't be had.</summary>
    void ApplyRewardsFromStatics()
    {
        if (Data.statics is not { } statics)
            return;
        foreach (var card in Cards)
            card.ShowPrizes(statics);
    }

    async Task Choose(GameMode mode)
    {
        // The level is checked before the flag is set, so a refused mode leaves the popup open and
        // the other card usable.
        if (isChoosing || !OnlineMatchEntryUtils.TryValidateLevel(mode))
            return;
        isChoosing = true;
        AnalyticsManager.Instance?.LogOnboardingStepForSession(MatchmakingPopup.ModeSelectStep, $"mode_select:{mode}");
        if (await Await(OnlineMatchEntryUtils.TryValidateEntryCostAsync(mode)))
            await MatchmakingPopup.OpenAsLeader(mode);
        // Closes also when the cost was refused. It has to come after OpenAsLeader, because
        // OnClose looks for the matchmaking popup and would otherwise go home.
        ClosePopup();
    }

    public override void OnClose()
    {
        // With a matchmaking popup there the flow goes on, so its end isn't announced and the home
        // panel isn't opened over it.
        if (MatchmakingPopup.Instance is not null)
            return;
        HomePanel.NotifyOnlineMatchmakingFlowEnded();
        ClientCoordinator.Instance?.OpenPanel<HomePanel>();
    }
}
