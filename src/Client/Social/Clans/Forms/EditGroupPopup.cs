/*
 * Lets a leader edit the clan's details and buy more places. SetUI fills the form and takes a
 * snapshot in saved; IsReady compares the current Values with it, and Submit sends the differences
 * through Save. The upgrade row works apart from that: its button looks up the next step, checks
 * the purse and buys at once, without saving the other fields. Both ways end in BackToProfile,
 * which closes the form.
 */
namespace Brelta.Client;

/// <summary>Changes the player's clan, and buys it room for more members.</summary>
public sealed class EditGroupPopup : GroupFormPopup
{
    public readonly PriceButton upgradePriceButton = new(tone: Tone.Gold, size: ButtonSize.Small) { Width = 230 };
    public readonly Button upgradeDoneButton = new("clan.largest", Tone.Grey, size: ButtonSize.Small) { Width = 230, Refused = true };

    readonly GroupMaxMembersUpgradeConfig upgradeMaxMembersConfig = new();
    readonly TextPrefab memberCountText = new(fontSize: Look.Small) { Weight = Weight.Bold };
    readonly TextPrefab upgradeToText = new(fontSize: Look.Small) { Color = Look.SoftInk };

    /// <summary>The clan as it was when the form was filled, to see what has been changed.</summary>
    (string Name, string Description, int Avatar, bool IsPublic, string City) saved;

    public EditGroupPopup() : base("clan.edit_title", new Button("common.confirm", Tone.Green))
    {
        // Both buttons share one handler. At the largest size it finds no next step and tells the
        // player so.
        upgradePriceButton.PressedAsync = upgradeDoneButton.PressedAsync = OnUpgradeMaxMembersClicked;
        var words = new Column { Grow = 1, Children = [memberCountText, upgradeToText] };
        var row = new Row { Gap = 20, Children = [new Image("people") { Width = 84, Height = 84 }, words, upgradePriceButton, upgradeDoneButton] };
        sheet.Insert(createClanButton.SiblingIndex, new Card(row) { Padding = new Edges(28, 18) });
    }

    (string Name, string Description, int Avatar, bool IsPublic, string City) Values => (GetName, GetDescription, AvatarIndex, IsPublic, CityTag);

    /// <summary>
    /// The tuples are compared value by value, so undoing a change by hand makes the form unready
    /// again.
    /// </summary>
    protected override bool IsReady => Values != saved;

    /// <summary>
    /// The form is kept only for the same player and only while it holds unsaved changes.
    /// </summary>
    internal override bool OutlivesBreak(bool isSamePlayer) => isSamePlayer && IsReady;

    protected override void SetUI()
    {
        if (allData.GetCurrentGroup is not { } clan)
        {
            ClosePopup();
            return;
        }

        IsPublic = clan.Open;
        AvatarIndex = clan.AvatarNumber();
        CityTag = clan.LangTag ?? "";
        groupNameInputField.SetValue(clan.Name);
        descriptionInputField.SetValue(ClanGroupTrophyUtil.SanitizeClanDescriptionForDisplay(clan.Description));
        Refresh();
        // Read back from the form and not from the clan, after the fields are filled. The
        // description is cleaned for display, and a comparison with the raw text could report a
        // change that the player never made.
        saved = Values;
        createClanButton.Refused = true;
        RefreshUpgradeMaxMembersUI();
    }

    /// <summary>
    /// Renews only the upgrade row, so what has been typed stays. A player who is now a plain
    /// member is told and the form closes.
    /// </summary>
    protected override Task CatchUp()
    {
        RefreshUpgradeMaxMembersUI();
        if (allData.thisPlayer is { memberStatus: MemberStatus.Member })
        {
            Toast.Plain("notif.ve_been_demoted_from_co", LongHold);
            ClosePopup();
        }

        return Task.CompletedTask;
    }

    protected override async Task Submit()
    {
        // The order matters for the message: an unchanged form is reported first, then an
        // unreadable name, and only then is anything sent.
        if (!IsReady)
        {
            Toast.Plain("clan.haven_t_made_any_changes");
        }
        else if (!TextRules.IsSeen(GetName))
        {
            Toast.Error("clan.clan_name_can_t_be");
        }
        else if (!await Await(Save()))
        {
            Toast.Error("clan.edit_failed", LongHold);
        }
        else
        {
            if (allData.GetCurrentGroup is { } clan && ClientCoordinator.Instance is { } coordinator)
                (await coordinator.ReOpenPopup<ChatGroupPopup>())?.LoadData(clan);
            await BackToProfile();
        }
    }

    /// <summary>The clan has several leaders. What wasn't changed in this form stays as the others have made it meanwhile.</summary>
    async Task<bool> Save()
    {
        // What changed and the new values are taken before the first wait, so later typing can't
        // mix into this save.
        var changed = (Name: GetName != saved.Name, Description: GetDescription != saved.Description, Avatar: AvatarIndex != saved.Avatar,
            IsPublic: IsPublic != saved.IsPublic, City: CityTag != saved.City);
        var name = groupNameInputField.GetText();
        var description = descriptionInputField.GetText();
        var avatar = AvatarIndex;
        var isPublic = IsPublic;
        var city = CityTag;
        // The clan is read again to fill the untouched fields. If only the description was changed
        // here while another leader renamed the clan, the new name is sent back as it is. If the
        // clan can't be read, nothing is sent and the result is false.
        return await allData.RereadGroup() is { } now && await allData.EditGroup(
            changed.Name ? name : now.Name,
            changed.Description ? description : now.Description ?? "",
            changed.Avatar ? avatar : now.AvatarNumber(),
            changed.IsPublic ? isPublic : now.Open,
            changed.City ? city : now.LangTag ?? "");
    }

    void RefreshUpgradeMaxMembersUI()
    {
        if (allData.GetCurrentGroup is not { } clan)
            return;
        var step = upgradeMaxMembersConfig.GetNextStep(clan.MaxCount);
        memberCountText.SetText(LocalizationManager.GetFormatted("clan.room_for", clan.MaxCount));
        // Without a next step the label names the highest target, and the grey button replaces the
        // priced one.
        upgradeToText.SetText(LocalizationManager.GetFormatted("clan.upgrade", step?.targetMax ?? upgradeMaxMembersConfig.GetMaxTarget()));
        upgradePriceButton.Active = step is not null;
        upgradeDoneButton.Active = step is null;
        if (step is not null)
        {
            upgradePriceButton.Price = step.cost;
            upgradePriceButton.Currency = step.priceKind;
        }
    }

    async Task OnUpgradeMaxMembersClicked()
    {
        if (allData.GetCurrentGroup is not { } clan)
            return;
        // The step is looked up again at the press, because the clan's size may have changed since
        // the row was drawn.
        if (upgradeMaxMembersConfig.GetNextStep(clan.MaxCount) is not { } step)
            Toast.Error("clan.clan_full", LongHold);
        else if (!allData.HaveEnoughCurrency(step.priceKind, step.cost))
            await StorePopup.OpenForShortage(Price_Kind.Gem);
        else
            await Buy(step);
    }

    /// <summary>Plainly awaited: the purse follows also when the form has closed.</summary>
    async Task Buy(GroupMaxMembersUpgradeConfig.UpgradeStep step)
    {
        // After a failure the row is drawn again and the form stays open. The spending is logged
        // only after a success.
        if (!await allData.UpgradeGroupMaxMembers(step.targetMax))
        {
            Toast.Error("clan.upgrade_failed", LongHold);
            RefreshUpgradeMaxMembersUI();
            return;
        }

        AnalyticsManager.Instance?.LogSpendForFeature(step.priceKind == Price_Kind.Coin ? "coin" : "gem", step.cost, "UpgradeMaxMembers");
        AudioManager.Play("SpendMoney");
        await RefreshPurse(forceFetch: true);
        await BackToProfile();
    }

    async Task BackToProfile()
    {
        // Without a clan or coordinator the profile isn't opened, but the form closes all the
        // same.
        if (allData.GetCurrentGroup is { } clan && ClientCoordinator.Instance is { } coordinator)
            (await coordinator.ReOpenPopup<GroupProfilePopup_MemberView>())?.SetMembersInfo(clan, await clan.Avatar(), readOnlyPreview: false);
        ClosePopup();
    }
}
