/*
 * Lists the gift packages for friends in two rows that are built hidden, one for each kind. OnOpen
 * starts ShowGifts, which fetches the catalogue and hands each row a package, or null to hide it.
 * The empty state takes the place of the texts when nothing came.
 */
namespace Brelta.Client;

/// <summary>Shows the gifts that there are for friends. Nothing is sold here.</summary>
public sealed class FriendGiftPopup : Popup
{
    readonly FriendGiftRow[] rows = [new(FriendGiftKind.NewFriends) { Active = false }, new(FriendGiftKind.CloseFriends) { Active = false }];
    readonly TextPrefab forWhom = new(fontSize: Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center, Wrap = true };
    readonly TextPrefab notSold = new("shop.not_sold_here", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center, Wrap = true };
    readonly EmptyState none = new("package", "friend.no_gifts") { Active = false };

    public FriendGiftPopup()
    {
        var sheet = new Sheet("friend.gifts", Look.Of(TileColor.Pink), "heart-gift") { Width = 900, Children = [forWhom, .. rows, notSold, none] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        CloseOnPressBeside();
    }

    public void SetFriend(PlayerInfo friend) => forWhom.SetText(LocalizationManager.GetFormatted("friend.gifts_for", RichText.Name(friend.playerName ?? "")));

    public override void OnOpen()
    {
        base.OnOpen();
        ArriveWith(ShowGifts);
    }

    async Task ShowGifts()
    {
        var catalogue = await Await(ServiceLocator.Get<AllData>().FetchFriendGiftPackages(showLoading: false));
        // The last package of the row's kind wins; without one the row takes the package at its
        // own index. With two CloseFriends packages, the first row shows the first and the second
        // row the second.
        foreach (var (index, row) in rows.Index())
            row.Initialize(catalogue?.FindLast(package => package.kind == row.Kind) ?? catalogue?.ElementAtOrDefault(index));
        // Null means that the fetch failed and an empty list that there are no gifts. Both show
        // the empty state, but only null changes its text.
        none.Active = catalogue is not { Count: > 0 };
        if (catalogue is null)
            none.Text.SetText(LocalizationManager.Get("common.connection_error_please_try_again"));
        forWhom.Active = notSold.Active = !none.Active;
    }
}
