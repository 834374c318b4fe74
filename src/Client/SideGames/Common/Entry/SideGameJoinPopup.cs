/*
 * Shows a side game's rewards and supplies the steps of joining that the base popup leaves open:
 * the request, the price, the check whether the player is in, and what follows success or failure.
 * The player's state is read through game.FetchRow rather than from the record on show. Success
 * leads through Welcome into the game, failure through ShowFailure.
 */
namespace Brelta.Client;

/// <summary>The join popup of a side game, with the rewards of all its milestones.</summary>
public abstract class SideGameJoinPopup : EventJoinPopup<MinigameData>
{
    readonly SideGame game;
    readonly Flow rewardsContent;

    protected SideGameJoinPopup(SideGame game) : this(game, new Flow { Along = Align.Center, Gap = 12 }) { }

    /// <summary>
    /// Takes the Flow as a parameter because the same instance must go into the base's pane and
    /// into rewardsContent, which DisplayRewardBar fills later.
    /// </summary>
    SideGameJoinPopup(SideGame game, Flow rewards)
        : base(game.Texts.Title, game.Color, game.Logo, new TitledPane("minigame.rewards", rewards), "common.ends", "common.sign_up")
    {
        this.game = game;
        rewardsContent = rewards;
        var informationButton = sheet.Add(EventEntry.GuideButton(game.Guide));
        informationButton.Floats = true;
        informationButton.Place = Place.TopStart(88, 88, 20, 20);
    }

    /// <summary>The key of what is said when the server gave no reason.</summary>
    protected string? FallbackFailure { get; init; }

    protected abstract Task<MinigameEnterResponse?> Enter(string id);

    protected sealed override Task<MinigameEnterResponse?> Enter(MinigameData record) => Enter(record.GetId() ?? "");

    protected override PuzzleEntryCost? CostOf(MinigameData record) => record.entry_cost;

    protected override void Show(MinigameData record)
    {
        base.Show(record);
        DisplayRewardBar(record);
    }

    void DisplayRewardBar(MinigameData record)
    {
        // Only the index of each milestone counts here; the rewards of all five run together into
        // one list.
        var lines = PuzzlePopupUtils.SafepointPercents.SelectMany((_, index) => MilestoneRewards.EnumerateRewards(record.GetSafepointReward(index))).ToArray();
        // Up to 8 cards are 190 wide; from the ninth on, all shrink to 150.
        MilestoneRewards.ShowCards(rewardsContent, lines, width: lines.Length <= 8 ? 190 : 150);
    }

    /// <summary>
    /// An event that is over makes way instead of showing an error. FallbackFailure is heard only
    /// when the error is null or empty.
    /// </summary>
    protected override Task ShowFailure(string? error) => IsOver(error)
        ? MakeWay()
        : MinigameJoinEntryUtils.ShowJoinFailureAsync(error, FallbackFailure is { } key ? LocalizationManager.Get(key) : null);

    /// <summary>
    /// No row counts as not joined.
    /// </summary>
    protected override async Task<bool> HasJoined() => await game.FetchRow() is { has_entered: true };

    protected override Task OpenByState() => game.OpenByState();

    protected override async Task Welcome(MinigameData record)
    {
        AnalyticsManager.Instance?.LogMinigameJoin(game.Word);
        MinigameJoinEntryUtils.LogJoinSpendAnalytics(record.entry_cost, game.Word);
        // The record on show dates from before joining, so the row is fetched again; the old one
        // serves only if none comes.
        var joined = await game.FetchRow() ?? record;
        ClosePopup();
        await game.OpenGame(joined);
    }
}
