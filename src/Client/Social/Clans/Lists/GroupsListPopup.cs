namespace Brelta.Client;

/// <summary>A list of clans under a search field. It fills the window.</summary>
public abstract class GroupsListPopup : Popup
{
    const int RowsThatArriveInTurn = 15;
    const double RowDelay = 0.01;

    public readonly SubmitField searchInputField = new() { MaxLength = ClanRules.MaxNameLength };
    public readonly Button searchButton = new("clan.search", Tone.Blue) { Width = 240, Height = 104, Refused = true };
    public readonly ScrollList<ClanGroup> content;

    protected readonly AllData allData = ServiceLocator.Get<AllData>();

    /// <summary>What stands above the list.</summary>
    protected readonly Column head = new() { Padding = new Edges(36, 36, 36, 12), Gap = 28 };

    /// <summary>The head, the list, and what a kind of list adds below.</summary>
    protected readonly Column page = new();

    readonly EmptyState noneFound = new("magnifier", "clan.none_found", onDark: true) { Grow = 1, Active = false };
    int rowsMade;

    /// <summary>Counts the searches: only the newest may fill the list.</summary>
    int searches;

    protected GroupsListPopup(string titleKey)
    {
        content = new(CardOf) { Grow = 1, Gap = 22, Padding = new Edges(36, 20, 36, 40) };
        closeButton = new BackButton();
        searchInputField.Placeholder.Text = LocalizationManager.Get("clan.search_placeholder");
        searchInputField.Changed += text => searchButton.Refused = string.IsNullOrWhiteSpace(text);
        var title = new TextPrefab(titleKey, Look.Title) { Color = Color.White, Weight = Weight.Bold, Grow = 1 };
        head.Add(new Row { Gap = 24, Children = [closeButton, new Image("shield") { Width = 96, Height = 96 }, title] },
            new Row { Gap = 16, Children = [new FieldFrame(searchInputField, "icon-magnify") { Grow = 1 }, searchButton] });
        page.Add(head, content, noneFound);
        Add(new Background(Background.Home) { Blocks = true }, page);
    }

    /// <summary>Clans with room first, the larger before the smaller, then the older. A founding time that is a date counts as 0.</summary>
    public static List<ClanGroup> SortGroups(IEnumerable<ClanGroup> clans) =>
        [.. clans.OrderBy(clan => clan.IsFull()).ThenByDescending(clan => clan.EdgeCount).ThenBy(clan => long.TryParse(clan.CreateTime, out var time) ? time : 0)];

    protected abstract Task OpenProfile(ClanGroup clan);

    public override void OnOpen()
    {
        base.OnOpen();
        allData.ClearLevelUnlockNotif(GameFeature.Clan);
        Run(async () =>
        {
            SetData(await Await(LoadingSource.Panel, allData.GetGroupsList));
            searchButton.Pressed = () => Run(Search);
            searchInputField.Submitted = searchButton.Pressed;
        });
    }

    async Task Search()
    {
        // Names are stored with the digits that everybody's programs read, and with Persian letters.
        var text = TextFilter.WithPersianLetters(LocalizationManager.ReadTyped(searchInputField.Text));
        var search = ++searches;
        var found = await Await(allData.GetSearchedGroups(text));
        if (search != searches)
            return;
        SetData(found);
        // A lost answer says nothing about the name.
        noneFound.Active = found is [];
        content.Active = !noneFound.Active;
        if (string.IsNullOrWhiteSpace(text))
            Toast.Error("clan.clan_name_can_t_be_2");
    }

    void SetData(List<ClanGroup>? clans)
    {
        content.Items = SortGroups(clans ?? []);
        content.JumpTo(0);
    }

    Node CardOf(ClanGroup clan)
    {
        var card = new GroupInfoCard(clan) { PressedAsync = () => OpenProfile(clan) };
        if (rowsMade < RowsThatArriveInTurn)
        {
            card.Alpha = 0;
            card.FadeTo(1, 0.15).After(rowsMade++ * RowDelay);
        }
        return card;
    }
}
