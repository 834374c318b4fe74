/*
 * Adds to the clan's profile the join requests, the footer and live presence. After a fill,
 * SetCustomData looks for the player among the members, and the role found there decides on
 * requests, kind of cards and edit button. If the player is missing, the clan is read again to
 * tell a failed list from a removal. Presence changes then reorder the cards without another
 * fetch, until the popup is destroyed. Leaving goes from AskToLeave through Leave to GoHome.
 */
namespace Brelta.Client;

/// <summary>The player's own clan. Its leaders also edit it here, and answer those who ask to join.</summary>
public sealed class GroupProfilePopup_MemberView : GroupProfilePopup
{
    const double CoverSeconds = 0.1;

    public readonly Button editButton = new("clan.edit", Tone.Gold, "pencil", ButtonSize.Small) { Grow = 1, Active = false };
    public readonly Button searchButton = new("clan.other_clans", Tone.Blue, "magnifier", ButtonSize.Small) { Grow = 1.2f };
    public readonly Button leaveButton = new("clan.leave", Tone.Red, "wave-hand", ButtonSize.Small) { Grow = 1 };
    public readonly IconButton informationbutton = new("icon-help", Tone.White, 88) { Floats = true, Place = Place.TopStart(88, 88, 20, 20) };

    readonly Column requestsContent = new() { Gap = 18, Active = false };

    public GroupProfilePopup_MemberView()
    {
        // Hidden until SetCustomData has made the rows and fades the lists in.
        lists.Alpha = 0;
        lists.Insert(0, requestsContent);
        footer.Add(editButton, searchButton, leaveButton);
        sheet.Add(informationbutton).PressedAsync = Explain;
        editButton.Pressed = () => ClientCoordinator.Instance?.OpenPopup<EditGroupPopup>();
        searchButton.Pressed = () => ClientCoordinator.Instance?.OpenPopup<SearchGroups>();
    }

    protected override bool UseGuestProfilePrivacyForMembers => false;

    protected override async Task SetCustomData(ClanGroup clan, List<PlayerInfo> members, List<PlayerInfo> requests)
    {
        // Role and viewer are bound only when the player is in the list; an empty list ends here
        // as well.
        if (members.Find(member => member.UserId == allData.thisPlayer?.UserId) is not { memberStatus: var role } viewer)
        {
            await FindOutWhereTheViewerIs(clan);
            return;
        }

        // The player is plainly here, whatever the list says. It must be set before InOrder: an
        // ordinary member who isn't in a match then ranks 6 instead of 8.
        viewer.online = true;
        ShowRequests(role.IsModerator() ? requests : []);
        foreach (var member in InOrder(members))
            AddMember(role.IsModerator() && member != viewer ? new GroupMemberCard_Admin() : new GroupMemberCard(), member, role);
        // This runs again after later fills. Removing first keeps the handler from being
        // registered twice.
        allData.RemovePresenceChangedListener(OnPresenceChanged);
        allData.AddPresenceChangedListener(OnPresenceChanged);

        await Seconds(CoverSeconds);
        _ = lists.FadeTo(1, 0.15);
        footer.Active = true;
        editButton.Active = role.IsModerator();
        // Holds the role and members of this fill; the next one replaces the handler, so the
        // question asked fits the latest list.
        leaveButton.PressedAsync = () => AskToLeave(role, InOrder(members));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Otherwise presence changes would go on reaching a popup that is gone.
        allData.RemovePresenceChangedListener(OnPresenceChanged);
    }

    void ShowRequests(List<PlayerInfo> requests)
    {
        // Fill destroys only the member cards, so the old requests and headings have to be cleared
        // here.
        requestsContent.DestroyChildren();
        requestsContent.Active = requests.Count > 0;
        requestsContent.Add(Heading("clan.join_requests"));
        foreach (var requester in requests)
        {
            var card = requestsContent.Add(new GroupMemberCard_Request());
            card.SetInfo(requester);
            ShowMonthOf(requester, card);
        }
        // Stands last in this column and so right above the members. With no requests the whole
        // column is inactive, and this heading goes with it.
        requestsContent.Add(Heading("clan.members"));

        static TextPrefab Heading(string key) => new(key, Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk };
    }

    void OnPresenceChanged(string userId, bool isOnline, bool isInGame)
    {
        if (MemberCards.FirstOrDefault(card => card.GetPlayerInfo()?.UserId == userId) is not { } changed)
            return;
        changed.UpdateOnlineStatus(isOnline, isInGame);
        // Presence counts in the order: an admin ranks 3 when online, 4 in a match and 5 when
        // away.
        ReorderGroupMemberCards();
    }

    /// <summary>Either the list did not come, or the player has been removed meanwhile.</summary>
    async Task FindOutWhereTheViewerIs(ClanGroup clan)
    {
        ClosePopup();
        // The same clan means that only the list failed. Another clan, or null, is taken to mean
        // that the player is out.
        if ((await allData.RereadGroup())?.Id == clan.Id)
        {
            Toast.Error("common.connection_error_please_try_again");
            return;
        }

        ClientCoordinator.Shown<ChatGroupPopup>()?.CloseForOutsider();
        await GoHome();
    }

    async Task AskToLeave(MemberStatus role, List<PlayerInfo> members)
    {
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<ConfirmationPopup>() is not { } question)
            return;
        // Being the last member is asked first: a founder who is alone gets that question and not
        // the founder's.
        var key = members.Count == 1 ? "clan.sure_want_leave_group_last"
            : role == MemberStatus.SuperAdmin ? "clan.sure_want_leave_group_won"
            : "clan.sure_want_leave_group";
        question.Initialize(LocalizationManager.Get(key), () => Run(() => ServerChange.Do(this, () => Leave(role, members))));
        question.Warn("clan.leave", "clan.stay");
    }

    async Task Leave(MemberStatus role, List<PlayerInfo> members)
    {
        // Without an answer the player may be out all the same.
        if (await allData.LeaveGroup(role, members) || await allData.RereadGroup() is null)
            await GoHome();
        else
            Toast.Error("clan.leave_failed");
    }

    static async Task GoHome()
    {
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        await coordinator.OpenPanel<HomePanel>();
        coordinator.CloseAllPopups();
    }

    static async Task Explain()
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<InformationPopup>())?.Setup(TutorialTypes.Clan);
    }
}
