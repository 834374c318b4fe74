/*
 * Loads a player into the parts of the profile. SetData and SetBotData both lead to
 * SetFetchedData, which hides the body, runs Fill and shows the body again. Fill first sets what
 * the record holds, then takes statistics, events, honours and clan from the server or from the
 * record, as isOnServer says. The player and masksId must be set before the load; a pending new
 * name is applied again after it.
 */
namespace Brelta.Client;

// Filling the profile. Its body stays hidden until everything is there.
public abstract partial class ProfilePopup
{
    /// <summary>
    /// While isSettingData is true, a further load returns at once instead of queueing. isOnServer
    /// is false for bots and for records without an id, for which neither bundle nor clan is
    /// fetched.
    /// </summary>
    bool isSettingData, isOnServer;

    /// <summary>Outlasts every load, so that a record that was fetched before can't bring the old name back.</summary>
    string? pendingRenameDisplayName;

    /// <summary>Hides the player's code, which is none of the viewer's business.</summary>
    protected bool masksId;

    protected virtual bool ShowClanDetailsNavigationButton => false;

    protected bool IsViewer => player?.UserId == ServiceLocator.Get<NakamaConnection>().GetUserId;

    /// <summary>
    /// The player is assigned before the load starts, so IsViewer already answers for the new one
    /// when this returns.
    /// </summary>
    public virtual void SetData(PlayerInfo shown) => SetFetchedData(player = shown, normalPlayer: true);

    /// <summary>Shows somebody of whom the server knows nothing.</summary>
    public virtual void SetBotData(PlayerInfo shown) => SetFetchedData(player = shown, normalPlayer: false);

    /// <summary>
    /// Writes the name to the record as well as to the screen, and keeps it for the end of each
    /// load. Null or empty changes nothing, which is what happens after a load when there was no
    /// rename.
    /// </summary>
    public void ApplyRenameDisplay(string? displayName)
    {
        if (string.IsNullOrEmpty(displayName) || IsDestroyed)
            return;
        pendingRenameDisplayName = displayName;
        player?.playerName = displayName;
        profileHolder.UpdateName(displayName);
    }

    /// <summary>True when the line is down: the player then sees that in place of the profile.</summary>
    protected bool ClosedForLostLine()
    {
        var connection = ServiceLocator.Get<ConnectionService>();
        if (!connection.ShouldBlockOnlinePopupLoad)
            return false;
        connection.RequestHomeDisconnectErrorUi();
        ClosePopup();
        return true;
    }

    void SetFetchedData(PlayerInfo shown, bool normalPlayer) => Run(async () =>
    {
        // Only a normal player's profile needs the line; a bot's is filled from its record, so a
        // lost line doesn't close it.
        if (isSettingData || (normalPlayer && ClosedForLostLine()))
            return;
        isSettingData = true;
        SetProfileScrollBodyVisible(false);
        try
        {
            isOnServer = normalPlayer && !string.IsNullOrEmpty(shown.UserId) && !IsBotUserId(shown.UserId);
            await Fill(shown);
        }
        finally
        {
            // Runs also when Fill throws; otherwise the flag would turn away later loads and the
            // body would stay hidden.
            isSettingData = false;
            if (!IsDestroyed)
            {
                // Fill may have shown the old name from the record, so the new one is put back
                // before the body appears.
                ApplyRenameDisplay(pendingRenameDisplayName);
                SetProfileScrollBodyVisible(true);
                profileBodyScroll.JumpTo(0);
                OnFilled();
            }
        }
    });

    async Task Fill(PlayerInfo shown)
    {
        globalRankBadge.ShowPlace(shown.globalRank);
        await Await(profileHolder.SetDataAsync(shown));
        xpHolder.SetXp(shown.xp, shown.levelUpThreshold, shown.level);
        if (shown is { levelUpThreshold: < 1, level: > 0 })
            Log.Warning(nameof(ProfilePopup), $"levelUpThreshold is {shown.levelUpThreshold} for player {shown.playerName} at level {shown.level}. This may indicate incomplete player data.");
        idHolder.Initialize(masksId ? "******" : shown.invite_code, showCopy: !masksId);

        // ToArray starts all the item lookups now, so that they run alongside the calls below; a
        // lazy Select would start each one only in the loop. The array keeps the order of the
        // cells, which Zip relies on.
        var worn = cosmeticDataList.Select(cell => allData.GetSingleItem(cell.Kind, shown.Equipped(cell.Kind), showLoading: false)).ToArray();
        await (isOnServer ? FillFromServer(shown) : FillFromRecord(shown));
        foreach (var (cell, item) in cosmeticDataList.Zip(worn))
            cell.InitializeItem(await Await(item));
    }

    async Task FillFromServer(PlayerInfo shown)
    {
        // Started but not yet awaited, so that the clan and the bundle are fetched at the same
        // time.
        var clanLookup = allData.GetClanGroupForProfileByUserId(shown.UserId!);
        // A reply without success counts as none: the bundle is null and the total of collections
        // comes from the record.
        var bundle = await Await(allData.GetProfilePopupData(shown.UserId, showLoading: false)) is { success: true } fetched ? fetched : null;
        var clan = await Await(clanLookup);
        statistics.SetGameData(shown, bundle?.collections_owned_total ?? shown.ResolveCollectionsOwnedTotal);
        events.ApplyEventStatsSnapshotToUI(bundle?.minigame_snapshot, IsViewer);
        // Without an answer they stay hidden: a profile must not say that there are none.
        if (bundle is not null)
            honours.Bind(bundle.medals, bundle.badges);
        // A failed lookup leaves the clan part as it was, while a successful one without a clan
        // clears it.
        if (clan.Success)
            await ApplyClanGroupDataAsync(clan.Data);
    }

    /// <summary>A clan that the two have shared may have ended.</summary>
    protected override async Task CatchUp()
    {
        // isOnServer is only true for a player with an id, which is why neither is checked for
        // null here.
        if (isOnServer && await Await(allData.GetClanGroupForProfileByUserId(player!.UserId!)) is { Success: true } clan)
            await ApplyClanGroupDataAsync(clan.Data);
    }

    async Task FillFromRecord(PlayerInfo shown)
    {
        groupData.DeActiveAvatar();
        statistics.SetGameData(shown, shown.ResolveCollectionsOwnedTotal);
        honours.Bind(shown.medals, shown.badges);
        await SetupEventStatsForPlayer(shown);
    }

    async Task SetupEventStatsForPlayer(PlayerInfo shown)
    {
        var isBot = IsBotUserId(shown.UserId);
        // A bot's events are made up from the viewer's own snapshot, hence the viewer's id. The
        // result is still shown with isOwn false.
        var userId = isBot ? allData.thisPlayer?.UserId : shown.UserId;
        // A match on this device goes on without a line, and must not be disturbed by a call that finds none.
        if (string.IsNullOrEmpty(userId) || !ServiceLocator.Get<ServerHandler>().IsConnected)
            return;
        var reply = await Await(allData.GetActivePlayerMinigameSnapshot(userId));
        var snapshot = new ProfilePopupMinigameSnapshot
        {
            tournament = reply.tournament,
            puzzle = reply.puzzle,
            challenge = reply.challenge,
            building = reply.building,
            irantourism = reply.irantourism,
        };
        events.ApplyEventStatsSnapshotToUI(isBot ? ProfileEvents.CreateBotSnapshotBasedOnActivity(snapshot) : snapshot, isOwn: false);
    }

    async Task ApplyClanGroupDataAsync(ClanGroup? clan)
    {
        // No clan and a clan without a name are treated alike: the clan part is cleared.
        if (string.IsNullOrEmpty(clan?.Name))
        {
            groupData.DeActiveAvatar();
            return;
        }
        groupData.SetData((await Await(clan.Avatar()))?.face, clan.Name);
        groupData.SetupClanDetailsButton(ShowClanDetailsNavigationButton, () => Run(() => OpenClanGroupProfilePopupAsync(clan)));
    }

    protected virtual Task OpenClanGroupProfilePopupAsync(ClanGroup clan) => GroupProfilePopup.Show<GroupProfilePopup_NonMemberView>(clan, readOnlyPreview: true);
}
