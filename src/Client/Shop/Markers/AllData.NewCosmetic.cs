namespace Brelta.Client;

// The marker that leads from the home screen over the own profile to a cosmetic just won. It lives in the preferences.
public sealed partial class AllData
{
    const string NewCosmeticStepKey = "brelta_new_cosmetic_notify_step_v1";
    const string NewCosmeticKindKey = "brelta_new_cosmetic_notify_kind_v1";

    /// <summary>A marker has moved, of a new cosmetic or of a completed collection. Screens that show one listen while they are open.</summary>
    public event Action? CosmeticMarkersChanged;

    public NewCosmeticNotifyStep NewCosmeticNotifyStep =>
        NewCosmeticNotifyRules.IsGuidedKind(PendingNewCosmeticKind) ? Stored(NewCosmeticStepKey, NewCosmeticNotifyStep.None) : NewCosmeticNotifyStep.None;

    public CosmeticItemKind PendingNewCosmeticKind => Stored(NewCosmeticKindKey, CosmeticItemKind.None);

    public bool IsInActiveCosmeticNotifyInventoryGuide => NewCosmeticNotifyStep is NewCosmeticNotifyStep.ProfileEntry or NewCosmeticNotifyStep.InventoryCategory;

    /// <summary>For the profile widget of the home screen.</summary>
    public bool ShowsHomeProfileMarker =>
        SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.HomeProfile || NewCosmeticNotifyStep == NewCosmeticNotifyStep.HomeProfile;

    /// <summary>For the own profile's way to the avatars, frames, banners and logos.</summary>
    public bool ShowsProfileAccessoriesMarker => SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.ProfileEntry
        || NewCosmeticNotifyStep == NewCosmeticNotifyStep.ProfileEntry && NewCosmeticNotifyRules.IsProfileAccessory(PendingNewCosmeticKind);

    /// <summary>For the own profile's die, pawn and board.</summary>
    public bool ShowsProfileEntryMarker(CosmeticItemKind kind) => NewCosmeticNotifyStep == NewCosmeticNotifyStep.ProfileEntry && kind == PendingNewCosmeticKind;

    public bool ShowsInventoryTabMarker(CosmeticItemKind kind) => NewCosmeticNotifyStep == NewCosmeticNotifyStep.InventoryCategory && kind == PendingNewCosmeticKind;

    public static bool TryGetGuidedCosmeticKindForRewardItem(RewardItem item, out CosmeticItemKind kind)
    {
        kind = item switch
        {
            RewardItem.Avatar => CosmeticItemKind.avatars,
            RewardItem.Dice => CosmeticItemKind.dices,
            RewardItem.Frame => CosmeticItemKind.frames,
            RewardItem.Banner => CosmeticItemKind.banners,
            RewardItem.Logo => CosmeticItemKind.logos,
            RewardItem.Pawn => CosmeticItemKind.pawns,
            RewardItem.Board => CosmeticItemKind.boards,
            _ => CosmeticItemKind.None,
        };
        return kind != CosmeticItemKind.None;
    }

    public void NotifyNewCosmeticFromRewardDto(RewardDto? reward)
    {
        if (reward is not null && TryGetGuidedCosmeticKindForRewardItem(reward.item, out var kind))
            RegisterNewCosmeticNotifyAfterReward(kind);
    }

    public void RegisterNewCosmeticNotifyAfterReward(CosmeticItemKind kind)
    {
        NotifyCosmeticOwnershipChangedForCollections(kind);
        StartNewCosmeticHomeFlow(kind);
    }

    /// <summary>Of several new cosmetics the last one wins.</summary>
    public void StartNewCosmeticHomeFlow(CosmeticItemKind kind)
    {
        if (NewCosmeticNotifyRules.IsGuidedKind(kind))
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.HomeProfile, kind);
    }

    public void OnThisPlayerProfileOpenedForCosmeticFlow()
    {
        if (NewCosmeticNotifyStep == NewCosmeticNotifyStep.HomeProfile)
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.ProfileEntry, PendingNewCosmeticKind);
    }

    public CosmeticItemKind GetSuggestedBoardGameInventoryKindForOpen(CosmeticItemKind defaultKind) =>
        IsInActiveCosmeticNotifyInventoryGuide && NewCosmeticNotifyRules.IsBoardGameCosmetic(PendingNewCosmeticKind) ? PendingNewCosmeticKind : defaultKind;

    public CosmeticItemKind GetSuggestedProfileAccessoryInventoryKind() =>
        IsInActiveCosmeticNotifyInventoryGuide && NewCosmeticNotifyRules.IsProfileAccessory(PendingNewCosmeticKind) ? PendingNewCosmeticKind : CosmeticItemKind.avatars;

    public void TryAdvanceNewCosmeticNotifyOnInventoryTabSelected(CosmeticItemKind selectedKind)
    {
        if (ShowsProfileEntryMarker(selectedKind))
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.InventoryCategory, selectedKind);
    }

    public void TryCompleteNewCosmeticNotifyFlowIfViewingPending(CosmeticItemKind viewedKind)
    {
        if (ShowsInventoryTabMarker(viewedKind))
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.None, CosmeticItemKind.None);
    }

    public void BroadcastCosmeticMarkersChanged() => CosmeticMarkersChanged?.Invoke();

    void MoveNewCosmeticMarker(NewCosmeticNotifyStep step, CosmeticItemKind kind)
    {
        Preferences.Current.Set(NewCosmeticStepKey, (int)step);
        Preferences.Current.Set(NewCosmeticKindKey, (int)kind);
        Preferences.Current.Save();
        BroadcastCosmeticMarkersChanged();
    }

    static T Stored<T>(string key, T none) where T : struct, Enum =>
        (T)(object)Preferences.Current.GetInt(key, -1) is var value && Enum.IsDefined(value) ? value : none;
}
