namespace Brelta.Client;

// Who the player is, and what has changed since the home screen last showed them.
public sealed partial class HomePanel
{
    /// <summary>Logged once the screen has been drawn with the player's data. The bench waits for it.</summary>
    public const string FilledLogLine = "The home screen is filled.";

    PlayerInfo? playerInfo;

    /// <summary>The progress that the player has seen last. It outlives the panel, and a match.</summary>
    sealed class ShownXp
    {
        public string? userId;
        public LevelProgress? progress;

        public LevelProgress? Of(PlayerInfo player) => userId == player.UserId ? progress : null;

        public void Remember(PlayerInfo player, LevelProgress shown)
        {
            userId = player.UserId;
            progress = shown;
            Preferences.Current.Set(LevelKeyOf(player), shown.Level);
        }
    }

    /// <summary>The level outlives the program as well, which may be closed before a match has shown the new one.</summary>
    static string LevelKeyOf(PlayerInfo player) => $"brelta_shown_level_v1_{player.UserId}";

    /// <summary>The gauge begins where it was last seen, and runs from there once the record is sure.</summary>
    void ShowCachedPlayer()
    {
        if (allData.thisPlayer is not { } player)
            return;
        topBarElements.SetData(player);
        if (Host.Own<ShownXp>().Of(player) is { } shown)
            topBarElements.xp.SetXp(shown.Xp, shown.Threshold, shown.Level);
        profileHolder.SetData(player);
        ShowLevelLocks(player.level);
    }

    public void SetPlayerData(PlayerInfo? player)
    {
        if (player is null)
            return;
        topBarElements.SetData(player);
        if (Preferences.Current.GetInt(LevelKeyOf(player), player.level) < player.level)
            LevelUpChecker.ScheduleLevelUpPopup(player.level);
        if (Host.Own<ShownXp>().Of(player) is { } shown)
            topBarElements.AnimateXpChange(shown.Xp, shown.Threshold, shown.Level, player);

        profileHolder.SetData(player);
        ShowLevelLocks(player.level);
        playerInfo = player;
        Host.Own<ShownXp>().Remember(player, LevelProgress.Of(player));
        Run(async () =>
        {
            await NextFrame();
            Log.Info(nameof(HomePanel), FilledLogLine);
        });
    }

    /// <summary>Another screen has shown this progress: the home screen neither plays nor celebrates it again.</summary>
    public static void AcknowledgeXpProgressAlreadyShown(PlayerInfo? player)
    {
        if (player is null)
            return;
        var known = Host.Own<ShownXp>();
        var threshold = player.levelUpThreshold > 0 ? player.levelUpThreshold : known.Of(player)?.Threshold ?? 0;
        known.Remember(player, LevelProgress.Of(player) with { Threshold = threshold });
        Preferences.Current.Set(LevelUpChecker.RewardDataPlayerPrefsKey, "");
    }

    public void UpdatePlayerInfo() => Run(() => RefreshPlayerInfoAsync(refreshBoosterStatus: false));

    public async Task RefreshPlayerInfoAsync(bool refreshBoosterStatus)
    {
        if (refreshBoosterStatus)
            await allData.GetBoosterStatus();
        if (await allData.GetThisPlayerData() is not { } player || IsDestroyed)
            return;
        topBarElements.SetData(player);
        ShowLevelLocks(player.level);
        await profileHolder.SetDataAsync(player);
    }

    /// <summary>The counters are left alone: they may be running down the price.</summary>
    void OnCosmeticSelected(CosmeticItemKind kind, int id) => profileHolder.SetData(allData.thisPlayer ?? playerInfo);

    public void UpdateName(string newName) => profileHolder.UpdateName(newName);

    public async Task RefreshProfileAfterRenameAsync(string? preferredName)
    {
        if (await allData.GetThisPlayerData(forceFetch: true, showLoading: false) is not { } player || IsDestroyed)
            return;
        if (!string.IsNullOrEmpty(preferredName))
            player.playerName = preferredName;
        await profileHolder.SetDataAsync(playerInfo = player);
    }

    /// <summary>Says why the player is banned, once for each ban, whatever screen is open.</summary>
    public static async Task TryShowBanPopupIfNeededAsync()
    {
        var allData = ServiceLocator.Get<AllData>();
        if (allData.HasSeenBanned() || allData.GetBanDisplayState() is not (true, var until, var reason))
            return;
        allData.SetSeenBanned(true);
        (await Open<BanPopup>())?.SetBanDetails(reason, until);
    }
}
