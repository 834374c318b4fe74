/*
 * Turns an item's source into a notice and, where there is one to open, the screen on which the
 * item is won. The how-to-get button calls LeadToSourceOf, which picks the number and text that
 * fit the source; OpenItemPointInHome then picks the LeadTo method. The ways to the pass, the
 * invites, the wheel, a loaded offer and a running side game end the visit through LeaveShop. The
 * collections open on top, and a side game that is not running leaves the player in the shop with
 * the notice alone.
 */
namespace Brelta.Client;

// Leads to where an item is won. These outlive the popup, which they close on the way.
public abstract partial class ShopPopup
{
    const float NoticeHold = 1;

    /// <param name="number">The level, the step, the offer, the side game or the collection's avatar.</param>
    /// <param name="text">What the offer or the side game is called.</param>
    public Task OpenItemPointInHome(GetItemFrom source, int number, string text = "") => ClientCoordinator.Instance is not { } screens ? Task.CompletedTask : source switch
    {
        GetItemFrom.Pass => LeadToPass(screens, number),
        GetItemFrom.Invite => LeadToInvites(screens, number),
        GetItemFrom.Wheel => LeadToWheel(screens),
        GetItemFrom.DiscountPackage => LeadToOffer(screens, number, text),
        GetItemFrom.Collection => LeadToCollection(screens, number),
        GetItemFrom.Puzzle or GetItemFrom.Challenge or GetItemFrom.Building or GetItemFrom.IranTour => LeadToSideGame(screens, source, number, text),
        _ => Task.CompletedTask,
    };

    /// <summary>
    /// The number differs by source: an offer is named by metadata_int, a side game by MinigameId,
    /// and the pass and the invites by FromLevel. The wheel takes the last arm too, but ignores the
    /// number.
    /// </summary>
    Task LeadToSourceOf(CosmeticItemData item) => item.GetFrom switch
    {
        GetItemFrom.DiscountPackage => OpenItemPointInHome(item.GetFrom, item.metadata_int, item.LocalizedMetadata),
        GetItemFrom.Collection when kind is CosmeticItemKind.avatars or CosmeticItemKind.banners or CosmeticItemKind.boards => OpenItemPointInHome(item.GetFrom, item.id),
        GetItemFrom.Puzzle or GetItemFrom.Challenge or GetItemFrom.Building or GetItemFrom.IranTour => OpenItemPointInHome(item.GetFrom, item.MinigameId, item.LocalizedMinigameTitle),
        _ => OpenItemPointInHome(item.GetFrom, item.FromLevel),
    };

    /// <summary>
    /// A popup that does not open only skips SetData; the notice and the way out of the shop still
    /// follow.
    /// </summary>
    async Task LeadToPass(ClientCoordinator screens, int level)
    {
        (await screens.OpenPopup<GamePassPopup>())?.SetData(level);
        Notice("shop.get_this_item_by_reaching", level);
        LeaveShop(screens);
    }

    /// <summary>
    /// SetData takes the step counted from zero, so step 3 is passed as 2.
    /// </summary>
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

    async Task LeadToOffer(ClientCoordinator screens, int packageId, string title)
    {
        var packages = await allData.FetchDiscountPackages();
        // Comes before the check for an empty list, so the player reads the offer's name even when
        // no package was fetched and the shop stays open.
        Notice("shop.get_this_item_by_purchasing", title);
        if (packages.Count == 0)
            return;
        await PackageDiscountPopup.Open(packages.Find(package => package.id == packageId));
        LeaveShop(screens);
    }

    /// <summary>Opens the collections. The shop and this popup stay below.</summary>
    static async Task LeadToCollection(ClientCoordinator screens, int avatarId)
    {
        Notice("shop.get_this_item_by_collecting");
        (await screens.OpenPopup<InventoryProfileCosmeticPopup>())?.SelectCollectionTab(avatarId);
    }

    /// <summary>Opens the side game, if the round that grants the item is the present one. The tour is only named.</summary>
    async Task LeadToSideGame(ClientCoordinator screens, GetItemFrom source, int minigameId, string title)
    {
        Notice("shop.get_this_item_by_completing", title);
        if (source == GetItemFrom.IranTour)
            return;
        // Must finish before the rows are read below, since the match is made against the freshly
        // fetched rounds.
        await allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true);
        var (game, row) = source switch
        {
            GetItemFrom.Puzzle => (SideGame.Puzzle, Matching(allData.PuzzleMinigameRowsForUi, row => row.MinigameId)),
            GetItemFrom.Challenge => (SideGame.Challenges, Matching(allData.ChallengesMinigameRowsForUi, row => row.MinigameId)),
            _ => (SideGame.Building, Matching(allData.BuildingMinigameRowsForUi, row => row.MinigameId)),
        };
        // Another round is running, or none: the notice has been shown, and the shop and the popup
        // stay.
        if (row is null)
            return;
        LeaveShop(screens);
        await game.OpenGame(row);

        // Looks at the first row alone. With rows 7 and 5, an item from round 7 matches, and one
        // from round 5 gives null.
        MinigameData? Matching<T>(IReadOnlyList<T> rows, Func<T, int> idOf) where T : MinigameData => rows is [var first, ..] && idOf(first) == minigameId ? first : null;
    }

    void LeaveShop(ClientCoordinator screens)
    {
        screens.ClosePanel<ShopPanel>();
        ClosePopup();
    }

    /// <summary>
    /// Does nothing while there is no TextCautionNotif; the text is not even formatted then.
    /// </summary>
    static void Notice(string key, params object?[] arguments) => TextCautionNotif.instance?.Show(LocalizationManager.GetFormatted(key, arguments), NoticeHold);
}
