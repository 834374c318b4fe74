/*
 * Shows one clan in a sheet whose list and footer the derived views complete. Show opens a view
 * and calls SetMembersInfo, which writes what the clan's record already tells and starts Fill.
 * Fill fetches members, cups and donations together, keeps the month's figures in fields, and has
 * SetCustomData make the cards anew. Those fields must be set before that, since InOrder and
 * ShowMonthOf read them. CatchUp runs Fill again for the clan that is shown.
 */
namespace Brelta.Client;

/// <summary>One clan with its month and its members. Its views differ in who looks at it, and what they may do.</summary>
public abstract class GroupProfilePopup : Popup
{
    const int RowsThatArriveInTurn = 10;
    const double RowDelay = 0.01;

    public readonly GroupMonthBoard monthBoard = new();
    public readonly TextPrefab groupMemberCount = new(fontSize: Look.Small) { Weight = Weight.Bold };

    protected readonly AllData allData = ServiceLocator.Get<AllData>();
    protected readonly Sheet sheet = new(null, Look.Teal, "shield") { Width = 1010, Height = 1620, Gap = 18 };

    /// <summary>What scrolls: the members, and what a view puts before them.</summary>
    protected readonly Column lists = new() { Gap = 18 };

    protected readonly Row footer = new() { Gap = 18, Along = Align.Center, Active = false };

    readonly SettlingColumn membersContent = new() { Gap = 18 };
    readonly TextPrefab groupDescription = new(fontSize: Look.Small) { Align = TextAlign.Center, Wrap = true, MaxLines = 3 };
    readonly TextPrefab cityName = new(fontSize: Look.Small) { Weight = Weight.Bold, MaxLines = 1 };
    /// <summary>
    /// Null until the server has told them once. A later answer without them leaves the last known
    /// figures in place.
    /// </summary>
    IReadOnlyDictionary<string, int>? clanContributorsThisMonth, memberMonthlyDonations;
    /// <summary>
    /// Counts the calls of Fill. It tells an outdated answer from the newest, and the first fill,
    /// whose rows fade in, from later ones.
    /// </summary>
    int fills;

    protected GroupProfilePopup()
    {
        lists.Add(membersContent);
        var city = Fact("map-pin", cityName);
        city.Active = !LocalizationManager.IsForeign;
        sheet.Padding = sheet.Padding with { Start = 36, End = 36, Top = sheet.Padding.Top - 12, Bottom = 36 };
        sheet.Add(groupDescription, new Row { Gap = 48, Along = Align.Center, Children = [Fact("people", groupMemberCount), city] }, monthBoard,
            new ScrollView { Grow = 1, Padding = new Edges(6, 8, 6, 20), Children = [lists] }, footer);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public IEnumerable<GroupMemberCard> MemberCards => membersContent.Children.OfType<GroupMemberCard>();

    /// <summary>It was opened from a player's profile, and offers nothing.</summary>
    protected bool ReadOnlyClanPreview { get; private set; }

    protected ClanGroup? ShownClan { get; private set; }

    /// <summary>
    /// Decides two things at once: whether Fill asks to follow the members, which is its opposite,
    /// and how each card treats their privacy.
    /// </summary>
    protected virtual bool UseGuestProfilePrivacyForMembers => true;

    /// <summary>Opens a view in front of everything else, also one that is open further back.</summary>
    public static async Task Show<TView>(ClanGroup clan, bool readOnlyPreview = false) where TView : GroupProfilePopup
    {
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        coordinator.ClosePopup<TView>();
        (await coordinator.OpenPopup<TView>())?.SetMembersInfo(clan, await clan.Avatar(), readOnlyPreview);
    }

    public void SetMembersInfo(ClanGroup clan, GroupAvatarConfig? avatar, bool readOnlyPreview)
    {
        // Comes before anything is written. On a fresh popup ShownClan then stays null, and
        // CatchUp has nothing to repeat.
        if (ServiceLocator.Get<ConnectionService>() is { ShouldBlockOnlinePopupLoad: true } connection)
        {
            connection.RequestHomeDisconnectErrorUi();
            ClosePopup();
            return;
        }

        ReadOnlyClanPreview = readOnlyPreview;
        sheet.Title.SetPlayerText(clan.Name);
        // Without an avatar the sheet keeps the picture it already has.
        sheet.Picture!.Picture = avatar?.face ?? sheet.Picture.Picture;
        var description = ClanGroupTrophyUtil.SanitizeClanDescriptionForDisplay(clan.Description);
        groupDescription.SetPlayerText(description);
        groupDescription.Active = description != "";
        cityName.SetPlayerText(ServiceLocator.Get<StaticData>().GetCityTagDisplay(clan.LangTag ?? ""));
        // Only the limit is written until the members are known: " /50" first, then for example
        // "23/50" from Fill.
        groupMemberCount.SetText($" /{LocalizationManager.FormatNumber(clan.MaxCount)}");
        ShownClan = clan;
        Run(() => Fill(clan));
    }

    protected override Task CatchUp() => ShownClan is { } clan ? Fill(clan) : Task.CompletedTask;

    async Task Fill(ClanGroup clan)
    {
        // If a second Fill starts while the first still waits, fills is 2 and the first, holding
        // 1, drops its answer below. Otherwise a slow old answer could overwrite a newer one.
        var fill = ++fills;
        // All three requests are started before the first await, so the wait is as long as the
        // slowest and not the sum.
        var people = allData.GetGroupMembers(clan.Id, followMembers: !UseGuestProfilePrivacyForMembers);
        var cups = allData.GetClanCupsOfMonth(clan.Id, showLoading: false);
        var donations = allData.GetClanDonationStats(clan.Id);
        await Await(Task.WhenAll(people, cups, donations));
        var ((members, requests), month, given) = (await people, await cups, await donations);
        // A server that can't tell leaves those who are shown.
        if (fill != fills || (members.Count == 0 && MemberCards.Any()))
            return;
        // An answer without contributors becomes an empty table, which means that everybody has 0
        // cups. That differs from null, which means that nobody knows.
        if (month is not null)
            clanContributorsThisMonth = month.contributors ?? [];
        if (given.success)
            memberMonthlyDonations = given.memberMonthlyDonations;
        if (given is { success: false, monthlyDonationsTotal: < 1 })
            Log.Warning("GroupProfile", $"donation_get_clan_stats empty/failed for clan={clan.Id} view={GetType().Name} error={given.error} — server must allow stats for non-members too");
        monthBoard.Show(clan, month, given);
        // With no members in the answer, the count comes from the clan's record, which may be
        // older.
        groupMemberCount.SetText($"{LocalizationManager.FormatNumber(members.Count > 0 ? members.Count : clan.EdgeCount)}/{LocalizationManager.FormatNumber(clan.MaxCount)}");
        // MemberCards reads the column's children as it goes, so they are copied to a list before
        // any is destroyed.
        MemberCards.ToList().ForEach(card => card.Destroy());
        await SetCustomData(clan, members, requests);
    }

    /// <summary>Makes the rows and offers what can be done.</summary>
    protected virtual Task SetCustomData(ClanGroup clan, List<PlayerInfo> members, List<PlayerInfo> requests)
    {
        foreach (var (index, member) in InOrder(members).Index())
        {
            var card = AddMember(new GroupMemberCard(), member, MemberStatus.None);
            if (fills > 1)
                continue;
            card.Alpha = 0;
            // Rows follow each other by 0.01: the row at index 3 waits 0.03, and from index 10 on
            // all wait 0.1, so a long list doesn't hold up its end.
            card.FadeTo(1, 0.15).After(Math.Min(index, RowsThatArriveInTurn) * RowDelay);
        }
        return Task.CompletedTask;
    }

    protected List<PlayerInfo> InOrder(IEnumerable<PlayerInfo> members) => GroupMemberOrder.OrderGroupMembers(members, clanContributorsThisMonth);

    protected GroupMemberCard AddMember(GroupMemberCard card, PlayerInfo member, MemberStatus viewerRole)
    {
        membersContent.Add(card).SetInfo(member, viewerRole, UseGuestProfilePrivacyForMembers);
        ShowMonthOf(member, card);
        return card;
    }

    protected void ShowMonthOf(PlayerInfo player, GroupMemberCard card)
    {
        // While the cups are unknown the card is given null; once they are known, a player missing
        // from them is given 0. Unknown donations are not passed on at all.
        card.ApplyMonthlyClanCups(clanContributorsThisMonth is { } cups ? GroupMemberOrder.CountOf(player, cups) : null);
        if (memberMonthlyDonations is { } given)
            card.ApplyMonthlyDonations(GroupMemberOrder.CountOf(player, given));
    }

    protected void ReorderGroupMemberCards()
    {
        // Each card must have had SetInfo, and no two may share a player, or building the
        // dictionary throws. The index serves as the place in the column only because member cards
        // are kept apart from what a view puts before them.
        var cards = MemberCards.ToDictionary(card => card.GetPlayerInfo()!);
        foreach (var (index, member) in InOrder(cards.Keys).Index())
            cards[member].SiblingIndex = index;
    }

    static Row Fact(string picture, TextPrefab text) => new() { Gap = 12, Children = [new Image(picture) { Width = 44, Height = 44 }, text] };
}
