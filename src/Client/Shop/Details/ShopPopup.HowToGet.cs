namespace Brelta.Client;

// Leads to where an item is won. These outlive the popup, which they close on the way.
public abstract partial class ShopPopup
{
    const float NoticeHold = 1;

    Task OpenItemPointInHome(CosmeticItemData item) => ClientCoordinator.Instance is not { } screens ? Task.CompletedTask : item.GetFrom switch
    {
        GetItemFrom.Pass => LeadToPass(screens, item.FromLevel),
        GetItemFrom.Invite => LeadToInvites(screens, item.FromLevel),
        GetItemFrom.Wheel => LeadToWheel(screens),
        GetItemFrom.DiscountPackage => LeadToOffer(screens, item),
        GetItemFrom.Collection => LeadToCollection(screens, item),
        GetItemFrom.Puzzle or GetItemFrom.Challenge or GetItemFrom.Building or GetItemFrom.IranTour => LeadToSideGame(screens, item),
        _ => Task.CompletedTask,
    };

    async Task LeadToPass(ClientCoordinator screens, int level)
    {
        (await screens.OpenPopup<GamePassPopup>())?.SetData(level);
        Notice("shop.get_this_item_by_reaching", level);
        LeaveShop(screens);
    }

    async Task LeadToInvites(ClientCoordinator screens, int step)
    {
        (await screens.OpenPopup<InviteRewardPopup>())?.SetData(step - 1);
        Notice("shop.get_this_item_by_inviting");
        LeaveShop(screens);
    }

    async Task LeadToWheel(ClientCoordinator screens)
    {
        await screens.OpenPopup<FreeGiftPopup>();
        Notice("shop.get_this_item_from_wheel");
        LeaveShop(screens);
    }

    async Task LeadToOffer(ClientCoordinator screens, CosmeticItemData item)
    {
        var packages = await allData.FetchDiscountPackages();
        Notice("shop.get_this_item_by_purchasing", item.LocalizedMetadata);
        if (packages.Count == 0)
            return;
        await PackageDiscountPopup.Open(packages.Find(package => package.id == item.metadata_int));
        LeaveShop(screens);
    }

    /// <summary>The shop and this popup stay below.</summary>
    async Task LeadToCollection(ClientCoordinator screens, CosmeticItemData item)
    {
        Notice("shop.get_this_item_by_collecting");
        var avatarId = kind is CosmeticItemKind.avatars or CosmeticItemKind.banners or CosmeticItemKind.boards ? item.id : item.FromLevel;
        (await screens.OpenPopup<InventoryProfileCosmeticPopup>())?.SelectCollectionTab(avatarId);
    }

    /// <summary>Only while the round that grants it is the present one. The tour is only named.</summary>
    async Task LeadToSideGame(ClientCoordinator screens, CosmeticItemData item)
    {
        Notice("shop.get_this_item_by_completing", item.LocalizedMinigameTitle);
        if (item.GetFrom == GetItemFrom.IranTour)
            return;
        await allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true);
        var (game, row) = item.GetFrom switch
        {
            GetItemFrom.Puzzle => (SideGame.Puzzle, Matching(allData.PuzzleMinigameRowsForUi, row => row.MinigameId)),
            GetItemFrom.Challenge => (SideGame.Challenges, Matching(allData.ChallengesMinigameRowsForUi, row => row.MinigameId)),
            _ => (SideGame.Building, Matching(allData.BuildingMinigameRowsForUi, row => row.MinigameId)),
        };
        if (row is null)
            return;
        LeaveShop(screens);
        await game.OpenGame(row);

        MinigameData? Matching<T>(IReadOnlyList<T> rows, Func<T, int> idOf) where T : MinigameData => rows is [var first, ..] && idOf(first) == item.MinigameId ? first : null;
    }

    void LeaveShop(ClientCoordinator screens)
    {
        screens.ClosePanel<ShopPanel>();
        ClosePopup();
    }

    static void Notice(string key, params object?[] arguments) => TextCautionNotif.instance?.Show(LocalizationManager.GetFormatted(key, arguments), NoticeHold);
}
