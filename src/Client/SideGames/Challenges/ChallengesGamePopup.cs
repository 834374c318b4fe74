/*
 * Draws one round of the Challenges from a single row, challengeInfo, which Show stores and later
 * server answers merge into or replace. Show has to come first, since it builds the path whose
 * tiles the other steps index; after that RefreshAll redraws the whole screen from the row. During
 * a roll the row may already be ahead of the pawn, so what is drawn goes by ShownTile. A claim
 * that fails and the event timer's end both lead to CatchUp, which asks for the rows again.
 */
namespace Brelta.Client;

/// <summary>The Challenges: the dice that missions have paid are rolled here, and the pawn walks towards five rewards.</summary>
public sealed partial class ChallengesGamePopup : SideGamePanel
{
    internal const float ToastHold = 0.2f;

    public readonly ChallengesPath path = new();
    public readonly ChallengesRewardBarView rewardBarView = new();
    public readonly TextPrefab homeCounter = new(fontSize: Look.Small) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };

    /// <summary>Nothing that reads it is shown before the row has come.</summary>
    ChallengesMinigameData challengeInfo = new();

    public ChallengesGamePopup() : base(SideGame.Challenges)
    {
        challengesDice = new ChallengesDice(() => Run(() => ServerChange.Do(this, OnRollDiceClicked)));
        challengesDiceHolderDuringPopups.Add(challengesDice);
        dicePlace.Add(challengesDiceHolderDuringPopups);
        questView.RerollButton.PressedAsync = OnRerollMissionClicked;
        questView.MissionResetCountdown.OnTimerFinished += () => Run(OnMissionResetFinished);
        timerRoot.Timer.OnTimerFinished += () => Run(CatchUp);

        var counter = new Card(homeCounter) { Body = Look.Night, Padding = 0, Radius = 30, Blocks = false, Layer = 1, Place = Place.BottomCenter(320, 60, y: -14) };
        var frame = new Card(path) { Padding = 8, Radius = Look.RowRadius };
        noMission.Add(new Row { Gap = 24, Along = Align.Center, Children = [noMissionPicture, noMissionText] });
        content.Add(new Node { Grow = 1, Children = [frame, counter] }, new Row { Gap = 24, Layer = 1, Children = [questView, noMission, dicePlace] }, rewardBarView);
        // Show turns the content on once the path has its tiles.
        content.Active = false;
    }

    protected override MinigameData Round => challengeInfo;

    protected override bool IsBusy => rollInProgress;

    int CurrentTile => challengeInfo.GetCurrentTileNumber1Based();

    /// <summary>Where the pawn is seen: during a roll the row is ahead of it.</summary>
    int ShownTile => rollInProgress ? path.PawnIndex + 1 : CurrentTile;

    protected override void Show(MinigameData row)
    {
        challengeInfo = (ChallengesMinigameData)row;
        content.Active = true;
        // Has to come before RefreshAll, which looks up path.Tiles and places the pawn there.
        path.Build(challengeInfo.GetTotalTiles());
        RefreshAll();
        SetupEventTimer(challengeInfo);
        Run(WearOwnLooks);
    }

    protected override void ShowWhatIsLeft() => RefreshAll();

    void RefreshAll()
    {
        RefreshMissionUi();
        RefreshDiceState();
        RefreshRewardBar();
        SetupRewardTiles();
        RefreshCounter();
        path.RefreshPawnImmediate(ShownTile - 1);
    }

    void RefreshCounter() => homeCounter.SetText(LocalizationManager.GetFormatted("challenge.tile", ShownTile, challengeInfo.GetTotalTiles()));

    /// <summary>
    /// Passes the shown tile and not the row's, so that during a roll the bar doesn't run ahead of
    /// the pawn.
    /// </summary>
    void RefreshRewardBar() => rewardBarView.SetData(challengeInfo, ShownTile, OnSafepointClaimed, showWithAnimation: false);

    void SetupRewardTiles()
    {
        // The index is the milestone's rank, which also finds its reward, its box and its place on
        // the bar; the tile is where it lies on the path, counted from 1.
        foreach (var (index, tile) in challengeInfo.GetMilestoneTilesOrDefault().Index())
        {
            var level = ChallengesPathTile.GetRewardLevel(challengeInfo.GetSafepointReward(index), challengeInfo.IsSafepointShowAsBox(index));
            // A milestone outside the path is moved to the nearest end: on a path of 30 tiles, 35
            // becomes tile 30 at index 29, and 0 becomes tile 1 at index 0. The path needs at
            // least one tile, as Math.Clamp throws when its upper bound is below the lower.
            path.Tiles[Math.Clamp(tile, 1, path.Tiles.Count) - 1].SetRewardPreview(level, () => rewardBarView.SelectSafepoint(index));
        }
    }

    async Task WearOwnLooks()
    {
        var player = Data.GetCachedPlayerData() ?? await Await(Data.GetThisPlayerData(showLoading: false));
        path.PawnFace = (await LookOf<PawnConfig>(CosmeticItemKind.pawns, player?.current_pawn))?.PawnFace;
        challengesDice.UpdateUI(await LookOf<DiceConfig>(CosmeticItemKind.dices, player?.current_dice));

        // A player without a choice gets look 1, and so does one whose look has no config. If that
        // is missing too the result is null.
        async Task<T?> LookOf<T>(CosmeticItemKind kind, int? id) where T : CosmeticConfig =>
            await Await(Data.GetSingleConfig<T>(kind, id ?? 1)) ?? await Await(Data.GetSingleConfig<T>(kind, 1));
    }

    void OnSafepointClaimed(ServerResult<ChallengesClaimSafepointResponse> result, string key)
    {
        if (result is { Success: true, Data: { } claim })
        {
            // Merged first, because it is the merged row that Data is given.
            challengeInfo.Merge(claim);
            Data.ApplyChallengesMinigameSnapshot(challengeInfo);
        }
        else
        {
            // Runs beside the refresh below, which draws the row as it stands; CatchUp draws again
            // if it finds a newer one.
            Run(CatchUp);
        }

        RefreshAll();
    }

    // After a call that failed, too: it may be only the answer that was lost, and the screen would then ask for the same for ever.
    protected override async Task CatchUp()
    {
        // Taken before the wait, so that getting the very same list back shows that nothing new
        // has come.
        var known = Data.ChallengesMinigameRowsForUi;
        var rows = await Await(Data.GetActiveChallengesMinigames(showLoading: false));
        // The roll is checked after the wait, since one may have begun meanwhile and its row must
        // not be swapped under it. If the round is no longer in the list, the old row stays on
        // screen.
        if (rows == known || rollInProgress || rows.Find(row => row.challenge_id == challengeInfo.challenge_id) is not { } fresh)
            return;
        challengeInfo = fresh;
        RefreshAll();
    }
}
