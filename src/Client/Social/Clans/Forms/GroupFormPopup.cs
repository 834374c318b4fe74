/*
 * Builds the sheet on which a clan's name, description, avatar, type and city are entered, and
 * leaves to derived classes what Submit does and when IsReady holds. OnOpen fetches the avatars
 * and then calls SetUI, which ends in Refresh unless a view overrides it. Typing, choosing a type,
 * stepping through avatars and SetCityTag lead to Refresh too, which paints the form anew from its
 * current values. As long as the avatar list is empty, Refresh returns at once and nothing is
 * painted.
 */
namespace Brelta.Client;

/// <summary>What a clan's founder chooses, and its leaders can change later.</summary>
public abstract class GroupFormPopup : Popup
{
    protected const float LongHold = 1;

    /// <summary>
    /// Positions in clanType, whose labels are given in the same order. Changing one without the
    /// other would turn the player's choice around.
    /// </summary>
    const int Public = 0, Private = 1;

    public readonly CustomInputField groupNameInputField = new() { textScaleFixer = new(ClanRules.MaxNameLength) };
    public readonly CustomInputField descriptionInputField = new() { textScaleFixer = new(ClanRules.MaxDescriptionLength), Multiline = true, FontSize = 34 };
    public readonly Segments clanType = new("clan.public", "clan.private");
    public readonly IconButton backAvatarButton = Arrow(towardsStart: true), nextAvatarButton = Arrow(towardsStart: false);
    public readonly Button cityTagChooser = new(null, Tone.White, "map-pin", ButtonSize.Small) { Width = 440 };
    public readonly Button createClanButton;

    protected readonly AllData allData = ServiceLocator.Get<AllData>();
    protected readonly Sheet sheet;

    readonly Image avatarImage = new() { Width = 220, Height = 220 };
    readonly TextPrefab clanTypeText = new(fontSize: Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center };
    List<GroupAvatarConfig> avatarLists = [];

    protected GroupFormPopup(string titleKey, Button action)
    {
        createClanButton = action;
        action.PressedAsync = Submit;
        groupNameInputField.SetPlaceholder(LocalizationManager.Get("clan.name_placeholder_2"));
        descriptionInputField.SetPlaceholder(LocalizationManager.Get("clan.description_placeholder"));
        groupNameInputField.Changed += _ => Refresh();
        descriptionInputField.Changed += _ => Refresh();
        // Assigned, where the text fields add their handlers: a second assignment elsewhere would
        // replace this one, and the hint below would no longer follow the choice.
        clanType.Changed = _ => Refresh();
        backAvatarButton.Pressed = () => StepAvatar(-1);
        nextAvatarButton.Pressed = () => StepAvatar(1);
        cityTagChooser.PressedAsync = ChooseCity;
        sheet = new Sheet(titleKey, Look.Blue, "castle")
        {
            Width = 940,
            Gap = 20,
            Children =
            [
                new Row { Along = Align.Center, Gap = 56, Children = [backAvatarButton, avatarImage, nextAvatarButton] },
                Entry("clan.name", groupNameInputField, height: 104),
                Entry("clan.description", descriptionInputField, height: 190),
                new Column { Gap = 8, Padding = new Edges(0, 8), Children = [clanType, clanTypeText] },
                new Row { Name = "City", Active = !LocalizationManager.IsForeign, Children = [Caption("clan.city"), cityTagChooser] },
                action,
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// A position in the avatars sorted by ID, not an ID itself. It may be out of range until the
    /// next Refresh.
    /// </summary>
    protected int AvatarIndex { get; set; }

    /// <summary>
    /// Setting it alone repaints nothing; SetCityTag does both.
    /// </summary>
    protected string CityTag { get; set; } = "en";

    protected bool IsPublic { get => clanType.Selected == Public; set => clanType.Selected = value ? Public : Private; }

    /// <summary>
    /// Trimmed, so a field that holds only spaces gives an empty name.
    /// </summary>
    protected string GetName => groupNameInputField.GetText().Trim();

    protected string GetDescription => descriptionInputField.GetText().Trim();

    /// <summary>Whether the button looks as if it would do something.</summary>
    protected abstract bool IsReady { get; }

    protected abstract Task Submit();

    /// <summary>Fills the form, once the avatars are there.</summary>
    protected virtual void SetUI() => Refresh();

    public override void OnOpen()
    {
        base.OnOpen();
        Run(async () =>
        {
            // Sorting by ID makes a position mean the same avatar in whatever order the list
            // arrives. SetUI has to wait for it, because Refresh does nothing on an empty list.
            avatarLists = [.. (await Await(allData.GetGroupAvatars())).OrderBy(avatar => avatar.ID)];
            SetUI();
        });
    }

    public void SetCityTag(string tag)
    {
        CityTag = tag;
        Refresh();
    }

    protected void Refresh()
    {
        if (avatarLists.Count == 0)
            return;
        // An index out of range goes back to the first avatar, not to the nearest end: with five
        // avatars, both -1 and 7 become 0.
        AvatarIndex = AvatarIndex >= 0 && AvatarIndex < avatarLists.Count ? AvatarIndex : 0;
        avatarImage.Picture = avatarLists[AvatarIndex].face;
        // The arrows stop at the ends, which is what keeps StepAvatar in range, as it checks
        // nothing itself. With three avatars, index 0 allows only the next one and index 2 only
        // the one before.
        backAvatarButton.Interactable = AvatarIndex > 0;
        nextAvatarButton.Interactable = AvatarIndex < avatarLists.Count - 1;
        clanTypeText.SetLocalizedText(IsPublic ? "clan.public_hint" : "clan.private_hint");
        cityTagChooser.Label.SetPlayerText(ServiceLocator.Get<StaticData>().GetCityTagDisplay(CityTag));
        // IsReady is read only here, so a derived form whose IsReady depends on anything else must
        // call Refresh when that changes.
        createClanButton.Refused = !IsReady;
    }

    protected async Task RefreshPurse(bool forceFetch) => ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(await allData.GetThisPlayerData(forceFetch));

    void StepAvatar(int step)
    {
        AvatarIndex += step;
        Refresh();
        avatarImage.PunchScale(0.12f, 0.2, vibrato: 4);
    }

    async Task ChooseCity()
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<ChooseCityTagPopup>())?.Initialize(this);
    }

    static TextPrefab Caption(string key) => new(key, Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk, Grow = 1 };

    /// <summary>
    /// The field must have its textScaleFixer set, as both fields above do, because it is placed
    /// beside the caption.
    /// </summary>
    static Column Entry(string key, CustomInputField field, float height) => new()
    {
        Gap = 6,
        Children = [new Row { Children = [Caption(key), field.textScaleFixer!] }, new FieldFrame(field) { Height = height, Across = Align.Fill }],
    };

    /// <summary>
    /// The start is on the left unless the language runs from right to left. In English,
    /// towardsStart true against false gives the left chevron; in Persian, true against true gives
    /// the right one.
    /// </summary>
    static IconButton Arrow(bool towardsStart) => new(towardsStart == LocalizationManager.IsRightToLeft ? "icon-chevron-right" : "icon-chevron-left", Tone.Gold, 104);
}
