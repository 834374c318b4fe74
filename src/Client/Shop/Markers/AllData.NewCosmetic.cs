namespace Brelta.Client;

// The marker that leads from the home screen over the own profile to a cosmetic just won. It lives in the preferences.
public sealed partial class AllData
{
    /// <summary>A marker has moved, of a new cosmetic or of a completed collection. Screens that show one listen while they are open.</summary>
    public event Action? CosmeticMarkersChanged;

    public NewCosmeticNotifyStep GetNewCosmeticNotifyStep() => Stored(StaticData.NewCosmeticNotifyStepKey, NewCosmeticNotifyStep.None);

    public CosmeticItemKind GetPendingNewCosmeticKind() => Stored(StaticData.NewCosmeticNotifyKindKey, CosmeticItemKind.None);

    /// <summary>A stored marker that leads to no inventory is dropped.</summary>
    public void LoadNewCosmeticNotifyFromPrefs()
    {
        if (GetNewCosmeticNotifyStep() != NewCosmeticNotifyStep.None && !NewCosmeticNotifyRules.IsGuidedKind(GetPendingNewCosmeticKind()))
            ClearNewCosmeticNotifyFlowCore();
    }

    public bool IsInActiveCosmeticNotifyInventoryGuide => GetNewCosmeticNotifyStep() is NewCosmeticNotifyStep.ProfileEntry or NewCosmeticNotifyStep.InventoryCategory;

    /// <summary>For the profile widget of the home screen.</summary>
    public bool ShowsHomeProfileMarker =>
        SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.HomeProfile || GetNewCosmeticNotifyStep() == NewCosmeticNotifyStep.HomeProfile;

    /// <summary>For the own profile's way to the avatars, frames, banners and logos.</summary>
    public bool ShowsProfileAccessoriesMarker => SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.ProfileEntry
        || (GetNewCosmeticNotifyStep() == NewCosmeticNotifyStep.ProfileEntry && NewCosmeticNotifyRules.IsProfileAccessory(GetPendingNewCosmeticKind()));

    /// <summary>For the own profile's die, pawn and board.</summary>
    public bool ShowsProfileEntryMarker(CosmeticItemKind kind) => GetNewCosmeticNotifyStep() == NewCosmeticNotifyStep.ProfileEntry && kind == GetPendingNewCosmeticKind();

    public bool ShowsInventoryTabMarker(CosmeticItemKind kind) => GetNewCosmeticNotifyStep() == NewCosmeticNotifyStep.InventoryCategory && kind == GetPendingNewCosmeticKind();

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

    /// <summary>Sets the marker for a new cosmetic. Of several, the last one wins.</summary>
    public void StartNewCosmeticHomeFlow(CosmeticItemKind kind)
    {
        if (NewCosmeticNotifyRules.IsGuidedKind(kind))
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.HomeProfile, kind);
    }

    public void OnThisPlayerProfileOpenedForCosmeticFlow()
    {
        if (GetNewCosmeticNotifyStep() == NewCosmeticNotifyStep.HomeProfile)
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.ProfileEntry, GetPendingNewCosmeticKind());
    }

    /// <summary>Who presses the die gets the dice, wherever the marker stands.</summary>
    public static CosmeticItemKind GetSuggestedBoardGameInventoryKind(CosmeticItemKind buttonKind) => buttonKind;

    public CosmeticItemKind GetSuggestedBoardGameInventoryKindForOpen(CosmeticItemKind defaultKind) =>
        IsInActiveCosmeticNotifyInventoryGuide && NewCosmeticNotifyRules.IsBoardGameCosmetic(GetPendingNewCosmeticKind()) ? GetPendingNewCosmeticKind() : defaultKind;

    public CosmeticItemKind GetSuggestedProfileAccessoryInventoryKind() =>
        IsInActiveCosmeticNotifyInventoryGuide && NewCosmeticNotifyRules.IsProfileAccessory(GetPendingNewCosmeticKind()) ? GetPendingNewCosmeticKind() : CosmeticItemKind.avatars;

    public void TryAdvanceNewCosmeticNotifyOnInventoryTabSelected(CosmeticItemKind selectedKind, bool isProfileAccessoryInventory)
    {
        if (ShowsProfileEntryMarker(selectedKind) && NewCosmeticNotifyRules.IsProfileAccessory(selectedKind) == isProfileAccessoryInventory)
            MoveNewCosmeticMarker(NewCosmeticNotifyStep.InventoryCategory, selectedKind);
    }

    public bool TryCompleteNewCosmeticNotifyFlowIfViewingPending(CosmeticItemKind viewedKind)
    {
        if (!ShowsInventoryTabMarker(viewedKind))
            return false;
        MoveNewCosmeticMarker(NewCosmeticNotifyStep.None, CosmeticItemKind.None);
        return true;
    }

    public void BroadcastNewCosmeticNotifyFlowChanged() => CosmeticMarkersChanged?.Invoke();

    /// <summary>Forgets the marker, and tells no screen.</summary>
    public static void ClearNewCosmeticNotifyFlowCore() => PersistNewCosmeticNotify(NewCosmeticNotifyStep.None, CosmeticItemKind.None);

    void MoveNewCosmeticMarker(NewCosmeticNotifyStep step, CosmeticItemKind kind)
    {
        PersistNewCosmeticNotify(step, kind);
        BroadcastNewCosmeticNotifyFlowChanged();
    }

    static void PersistNewCosmeticNotify(NewCosmeticNotifyStep step, CosmeticItemKind kind)
    {
        Preferences.Current.Set(StaticData.NewCosmeticNotifyStepKey, (int)step);
        Preferences.Current.Set(StaticData.NewCosmeticNotifyKindKey, (int)kind);
        Preferences.Current.Save();
    }

    static T Stored<T>(string key, T none) where T : struct, Enum =>
        (T)(object)Preferences.Current.GetInt(key, -1) is var value && Enum.IsDefined(value) ? value : none;
}
