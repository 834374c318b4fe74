/*
 * Shows the player's own record and leads from it to renaming, cosmetics and the account entries.
 * The constructor wires the buttons and gives each cosmetic cell a marker. OnOpen then loads the
 * record, the game info and the account state in that order, and closes the popup if there is no
 * record. While enabled, the popup listens for shop choices, marker changes and player changes,
 * and renews just the part concerned.
 */
namespace Brelta.Client;

/// <summary>The player's own profile, from which they change their name, their looks and their account.</summary>
public sealed partial class ThisPlayerProfilePopup : ProfilePopup
{
    public readonly IconButton changeNameButton = new("icon-pencil", Tone.White, 96) { Floats = true, Place = Place.TopCenter(96, 96, x: 300, y: 346) };
    public readonly IconButton EditProfileButton = new("artist-palette", Tone.White, 96) { Floats = true, Place = Place.TopCenter(96, 96, x: 300, y: 226) };
    public readonly Badge newCosmeticNotifProfileAccessories = new() { Active = false };
    /// <summary>
    /// One marker for each cell of cosmeticDataList, filled in the constructor and switched by
    /// RefreshNewCosmeticEntryNotifs.
    /// </summary>
    readonly Dictionary<CosmeticItemKind, Badge> newCosmeticNotifs = [];

    public ThisPlayerProfilePopup() : base("profile.own_title")
    {
        changeNameButton.PressedAsync = Rename;
        EditProfileButton.PressedAsync = OpenAccessories;
        profileHolder.Pressed = () => Run(OpenAccessories);
        EditProfileButton.Add(newCosmeticNotifProfileAccessories);
        header.Add(changeNameButton, EditProfileButton);
        foreach (var cell in cosmeticDataList)
        {
            // The inventory opens at the kind that AllData suggests for this cell, which is asked
            // for only once the popup is there. If no popup opened, nothing is asked.
            cell.PressedAsync = async () => (await Open<InventoryCosmeticItemsPopup>())?.SetInitialKind(AllData.GetSuggestedBoardGameInventoryKind(cell.Kind));
            newCosmeticNotifs[cell.Kind] = cell.Add(new Badge { Active = false });
        }
        AddAccountEntries();
    }

    public override void OnOpen()
    {
        // Returns before base.OnOpen, so that no fetch or cosmetic flow is started for a popup
        // that has already closed.
        if (ClosedForLostLine())
            return;
        base.OnOpen();
        allData.OnThisPlayerProfileOpenedForCosmeticFlow();
        allData.OnThisPlayerProfileOpenedForCollectionCelebrationFlow();
        RefreshNewCosmeticEntryNotifs();
        Run(async () =>
        {
            // Without a record there is nothing to show, so the popup closes before any of the
            // later steps run.
            if (await Await(allData.GetThisPlayerData()) is not { } own)
            {
                Toast.Error("profile.problem_connecting_server");
                ClosePopup();
                return;
            }
            // Order matters: the service checks need gameInfo, and the phone entry depends on the
            // player's record, so both come before the account entries are refreshed.
            gameInfo = await Await(allData.FetchGameInfo(showLoading: false));
            SetData(own);
            await RefreshAccountEntries();
            // Asked after the refresh, which has synced with the account. Host.Run starts the
            // claim on the host and not on this popup.
            if (Connection.AccountHasEmail)
                Host.Run(ClaimUnheardEmailReward);
        });
    }

    /// <summary>The die, the pawn and the board stand at the very end, where nobody would see their marker.</summary>
    protected override void OnFilled()
    {
        // Takes the first cell with a marker, in the order dice, pawns, boards, and scrolls to its
        // parent, the whole grid. Without a marker the view stays where it is.
        if (cosmeticDataList.FirstOrDefault(cell => allData.ShowsProfileEntryMarker(cell.Kind)) is { Parent: { } equipped })
            profileBodyScroll.BringToMiddle(equipped, seconds: 0.9);
    }

    protected override void OnEnabled()
    {
        // OnCosmeticSelected is a static event and would keep a closed popup alive and reacting.
        // Each subscription here therefore needs its counterpart in OnDisabled.
        ShopPopup.OnCosmeticSelected += OnCosmeticSelectedFromShop;
        allData.CosmeticMarkersChanged += RefreshNewCosmeticEntryNotifs;
        allData.PlayerChanged += ShowCoins;
    }

    protected override void OnDisabled()
    {
        ShopPopup.OnCosmeticSelected -= OnCosmeticSelectedFromShop;
        allData.CosmeticMarkersChanged -= RefreshNewCosmeticEntryNotifs;
        allData.PlayerChanged -= ShowCoins;
    }

    /// <summary>A reward for linking the account arrives while the profile is open.</summary>
    void ShowCoins() => statistics.coinCount.SetText($"{allData.thisPlayer?.coin}");

    /// <summary>
    /// Neither kind nor id is used: the whole profile is filled again from the player's record. If
    /// that can't be had, the old display stays.
    /// </summary>
    void OnCosmeticSelectedFromShop(CosmeticItemKind kind, int id) => Run(async () =>
    {
        if (await Await(allData.GetThisPlayerData()) is { } own)
            SetData(own);
    });

    void RefreshNewCosmeticEntryNotifs()
    {
        newCosmeticNotifProfileAccessories.Active = allData.ShowsProfileAccessoriesMarker;
        foreach (var (kind, marker) in newCosmeticNotifs)
            marker.Active = allData.ShowsProfileEntryMarker(kind);
    }

    async Task OpenAccessories()
    {
        // Asked before the popup opens, so that nothing which happens during the opening can alter
        // the suggestion.
        var kind = allData.GetSuggestedProfileAccessoryInventoryKind();
        (await Open<InventoryProfileCosmeticPopup>())?.SetInitialKind(kind);
    }

    async Task Rename()
    {
        // The free name may be gone by now: on another device, or by a change whose answer is still missing.
        if (await allData.GetThisPlayerData(forceFetch: true) is { } current)
            (await Open<ChangeNamePopup>())?.Initialize(current, name => Run(() => TakeRenamedRecord(name)));
    }

    async Task TakeRenamedRecord(string name)
    {
        // A failed fetch keeps the record already held. The new name is displayed in either case.
        player = await Await(allData.GetThisPlayerData(forceFetch: true, showLoading: false)) ?? player;
        ApplyRenameDisplay(name);
    }
}
