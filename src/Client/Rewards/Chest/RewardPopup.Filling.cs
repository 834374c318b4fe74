using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Brelta.Client;

// What goes into the chest.
public sealed partial class RewardPopup
{
    List<RewardHolder> rewardHolders = [];

    /// <summary>Counts fills and closes: one that has been overtaken stops where it is.</summary>
    int setupToken;

    public IReadOnlyList<RewardHolder> Holders => rewardHolders;

    /// <summary>Opens the chest and fills it. The task ends then, not when it closes.</summary>
    public static async Task Show(RewardAndCosts? reward, string? source, PlayerInfo? before, Action? onComplete = null, Action? onClose = null) =>
        (await Open())?.SetupRewards(reward, onComplete, source, before, onClose);

    /// <summary>Shows a grant of a known size: where the server's bundle holds nothing to show, the chest shows what was promised.</summary>
    /// <param name="analyticsSource">Under which the coins and gems are logged.</param>
    public static async Task ShowOrPromised(RewardAndCosts? reward, GameValueConfig.RewardAndCosts promised, string source, PlayerInfo? before, string analyticsSource)
    {
        if (!HasRenderableRewardPayload(reward))
            reward = promised.rewardAndCostsType == GameValueConfig.RewardAndCostsType.Gem ? new() { gemCount = promised.value } : new() { coinCount = promised.value };
        await Show(reward, source, before, () => RewardLog.Each(reward, analyticsSource));
    }

    /// <summary>Opens an empty chest, or has the open one take the new reward. A greeting may have come in front of that.</summary>
    public static async Task<RewardPopup?> Open()
    {
        var chest = ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenPopup<RewardPopup>() : null;
        chest?.SiblingIndex = int.MaxValue;
        return chest;
    }

    public static bool HasRenderableRewardPayload([NotNullWhen(true)] RewardAndCosts? reward) =>
        RewardLines.Of(reward).Count > 0
        || reward is { puzzle_piece_id.Length: > 0 } or { puzzle_piece_ids.Count: > 0 } or { irantourism_granted_stamp_count: > 0 } or { puzzle_safepoint_rewards.Count: > 0 };

    /// <inheritdoc cref="SetupRewards(List{RewardDto}, Action, Action, string, bool, PlayerInfo, Action, RewardAndCosts)"/>
    public void SetupRewards(RewardAndCosts? reward, Action? onComplete = null, string? rewardSourceKey = null, PlayerInfo? snapshotBeforeRpc = null, Action? onClose = null)
    {
        allData.NotifyLevelUnlockFeatureIfAny(reward);
        SetupRewards(RewardLines.Of(reward), onComplete, null, rewardSourceKey, false, snapshotBeforeRpc, onClose, reward);
    }

    /// <param name="onComplete">Runs when the chest is filled, before anything moves.</param>
    /// <param name="rewardSourceKey">Where pieces and tourism tickets came from, for the side games' analytics.</param>
    /// <param name="puzzleGrantFromServerRpc">Its pieces, tourism tickets and checkpoint rewards are applied, and shown as well.</param>
    public void SetupRewards(List<RewardDto>? rewards, Action? onComplete = null, Action? instanceAction = null, string? rewardSourceKey = null,
        bool skipCurrencyAnimation = false, PlayerInfo? snapshotBeforeRpc = null, Action? onClose = null, RewardAndCosts? puzzleGrantFromServerRpc = null)
    {
        PrepareClosing(onClose, skipCurrencyAnimation, puzzleGrantFromServerRpc?.puzzle_safepoint_rewards);
        List<RewardDto> lines = [.. rewards ?? [], .. ApplySideGameGrants(puzzleGrantFromServerRpc, rewardSourceKey)];
        Run(() => Fill(lines, snapshotBeforeRpc, (RewardHolder.NoCounter, RewardHolder.NoCounter), onComplete + instanceAction));
    }

    public void SetupBuildingTessikReward(int grantedAmount, int fromTessik, int toTessik, Action? onComplete = null, Action? instanceAction = null, Action? onClose = null)
    {
        PrepareClosing(onClose, skipAnimation: false, checkpoints: null);
        Run(() => Fill([new() { item = RewardItem.BuildingTessik, content = grantedAmount }], null, (fromTessik, toTessik), onComplete + instanceAction));
    }

    List<RewardDto> ApplySideGameGrants(RewardAndCosts? grant, string? source)
    {
        if (grant is null)
            return [];
        List<RewardDto> lines = [.. (allData.ApplyPuzzlePieceFromRewardPayload(grant, source).PieceIds ?? []).Select(_ => new RewardDto { item = RewardItem.PuzzlePiece })];
        if (allData.ApplyIranTourismFromRewardPayload(grant, source) is (true, > 0 and var tickets))
        {
            var city = int.TryParse(grant.irantourism_granted_city_tile_id, CultureInfo.InvariantCulture, out var id) ? id : 0;
            lines.Add(new()
            {
                item = RewardItem.IranTourismTicket,
                content = city,
                count = tickets,
                clientIranTourismCityId = city,
                clientIranTourismCityTitle = grant.LocalizedIranTourismGrantedCityTitle,
            });
            ClientCoordinator.Shown<HomePanel>()?.RefreshIranTourismBadge();
        }
        return lines;
    }

    async Task Fill(List<RewardDto> lines, PlayerInfo? before, (int From, int To) tessik, Action? filled)
    {
        var token = ++setupToken;
        before ??= allData.GetCachedPlayerData() ?? await Await(allData.GetThisPlayerData());
        if (token != setupToken)
            return;

        lines.ForEach(line => line.NormalizeFromServerRpcPayload());
        rewardHolders = RewardHolder.For(lines, before, tessik);
        ShowSpecial(lines is [.., var last] && IsSpecialReward(last.item));
        foreach (var line in lines.Where(line => line.item is not (RewardItem.PuzzlePiece or RewardItem.IranTourismTicket)))
            allData.NotifyNewCosmeticFromRewardDto(line);

        // The back key is dead here, so nothing that a caller does may keep the safe from coming.
        Log.Guard(Name, () => filled?.Invoke());
        if (token != setupToken || IsDestroyed)
            return;
        animator.Initialize(allData, rewardHolders);
        Setup(ChestState.ShowChest);
    }
}
