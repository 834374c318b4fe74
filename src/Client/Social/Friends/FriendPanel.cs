/*
 * Shows the friend list and keeps it up to date while the panel lives. OnOpen shows what is known
 * of the player, subscribes to news and starts LoadFriends, which fetches the sorted list and sets
 * isLoaded. From then on news goes through RefreshSoon, which draws again from the service's
 * KnownFriends without fetching. Both ways end in SetFriendsData, which fills shown before the
 * cards look up their records there.
 */
namespace Brelta.Client;

/// <summary>The player's friends, those who are there first, and the player's own code to pass on.</summary>
public sealed class FriendPanel : Panel
{
    /// <summary>
    /// Later rows stand there at once. The last of the 15 starts after 14 × 0.01 = 0.14 seconds and
    /// rests after 0.39.
    /// </summary>
    const int RowsThatArriveInTurn = 15;
    const double RowDelay = 0.01;

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly TopBarDataElements topBarDataElements = new();
    readonly TextPrefab FriendsCounter = new("friend.friends", Look.Small) { Color = Color.White, Weight = Weight.Bold };
    readonly TextPrefab inviteCodeText = new(fontSize: Look.Heading) { Weight = Weight.Bold };
    readonly ScrollList<string> content;
    readonly Card count;
    readonly EmptyState nobody = new("hugging-face", "friend.none_yet", onDark: true) { Grow = 1, Active = false };
    /// <summary>
    /// Cards find their records here by user id, so it must be replaced before content gets new
    /// ids.
    /// </summary>
    List<PlayerInfo> shown = [];
    /// <summary>
    /// Until isLoaded, news causes no redraw. While isStale, a redraw is already on its way and
    /// further news joins it.
    /// </summary>
    bool isLoaded, isStale;

    public FriendPanel()
    {
        // The list holds user ids, not records: a changed record then leaves the rows as they are,
        // and only a change of people or order renews them.
        content = new(CardOf) { Grow = 1, Gap = 22, Padding = new Edges(36, 20, 36, 40) };
        closeButton = new BackButton { Pressed = LeaveToHome };
        var title = new TextPrefab("friend.title", Look.Title) { Color = Color.White, Weight = Weight.Bold, Grow = 1 };
        count = new Card(FriendsCounter) { Body = Look.Glass, Padding = new Edges(28, 10), Active = false };
        var code = new Column { Grow = 1, Across = Align.Start, Children = [new TextPrefab("friend.your_code", Look.Small) { Color = Look.SoftInk }, inviteCodeText] };
        var copy = new IconButton("icon-copy", Tone.Gold, 104) { Name = "Copy", Pressed = CopyCode };
        var search = new Button("friend.find", Tone.Green, "magnifier") { Name = "Search", Width = 420, Pressed = () => ClientCoordinator.Instance?.OpenPopup<SearchPeoplePopup>() };
        var head = new Column
        {
            Padding = new Edges(36, 36, 36, 12),
            Gap = 28,
            Children =
            [
                topBarDataElements,
                new Row { Gap = 24, Children = [closeButton, new Image("handshake") { Width = 96, Height = 96 }, title, count] },
                new Card(new Row { Gap = 20, Children = [code, copy, search] }) { Padding = new Edges(36, 20, 24, 20) },
            ],
        };
        Add(new Background(Background.Home) { Blocks = true }, new Column { Children = [head, content, nobody] });
    }

    /// <summary>The close button leads home, so it is not left to the base.</summary>
    protected override void OnCreated() { }

    public override void OnOpen()
    {
        base.OnOpen();
        allData.SetHomeNotif(HomeNotificationType.Friend, false);
        SetMyData(allData.thisPlayer);
        allData.AddPresenceChangedListener(OnPresenceChanged);
        allData.Friends.OnFriendMarkedAsRead += RefreshFriendCard;
        allData.Friends.FriendsChanged += RefreshSoon;
        Run(LoadFriends);
    }

    /// <summary>
    /// Takes back each subscription of OnOpen; otherwise the service would go on calling a
    /// destroyed panel. A new subscription there needs its counterpart here.
    /// </summary>
    protected override void OnDestroyed()
    {
        allData.RemovePresenceChangedListener(OnPresenceChanged);
        allData.Friends.OnFriendMarkedAsRead -= RefreshFriendCard;
        allData.Friends.FriendsChanged -= RefreshSoon;
        AllData.SaveFriendLists();
    }

    /// <summary>
    /// When fetching fails with an InvalidOperationException, isLoaded stays false, so later news
    /// doesn't draw a list either. Rows arrive in turn only after this first load, not at a redraw.
    /// </summary>
    async Task LoadFriends()
    {
        try
        {
            SetMyData(await Await(allData.GetThisPlayerData()));
            SetFriendsData(await Await(LoadingSource.Panel, allData.GetFriendsListSortedByLastMessage));
            isLoaded = true;
            LetRowsArrive();
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(FriendPanel), $"error getting freinds list data: {error.Message}");
        }
    }

    void SetMyData(PlayerInfo? me)
    {
        topBarDataElements.SetData(me);
        inviteCodeText.SetPlayerText(me?.invite_code);
    }

    void SetFriendsData(List<PlayerInfo> friends)
    {
        var limit = ServiceLocator.Get<StaticData>().friendLimit;
        FriendsCounter.SetText(friends.Count == 0 ? LocalizationManager.Get("friend.friends") : $"{friends.Count}/{limit}");
        count.Active = true;
        content.Active = friends.Count > 0;
        nobody.Active = friends.Count == 0;
        shown = friends;
        // Their records may be others than before. Whoever is just pressing a card keeps it.
        string[] userIds = [.. friends.Select(friend => friend.UserId!)];
        // The order counts, too: a friend who moves up makes the sequences differ, and the rows
        // are renewed. With the same ids in the same order the cards stay and only take their new
        // records.
        if (!userIds.SequenceEqual(content.Items))
        {
            PressGuard.Renew(content, userIds, userId => userId);
            return;
        }
        foreach (var card in content.FindAll<FriendCard>().ToList())
            card.SetInfo(RecordOf(card.GetPlayerInfo()!.UserId!));
    }

    /// <summary>
    /// The id must come from the list last put into shown; the result is not checked for null.
    /// </summary>
    PlayerInfo RecordOf(string userId) => shown.Find(friend => friend.UserId == userId)!;

    /// <summary>
    /// Hides and shifts each card first, then lets it fade in and move to its place. Row 5 starts
    /// after 0.05 seconds. A list with fewer rows ends the loop early.
    /// </summary>
    void LetRowsArrive()
    {
        for (var row = 0; row < RowsThatArriveInTurn && content.NodeOf(row) is { } card; row++)
        {
            card.Alpha = 0;
            card.Offset = new(0, 40);
            card.FadeTo(1, 0.15).After(row * RowDelay);
            card.MoveTo(default, 0.25, Ease.OutCubic).After(row * RowDelay);
        }
    }

    FriendCard CardOf(string userId)
    {
        var card = new FriendCard();
        card.SetInfo(RecordOf(userId));
        return card;
    }

    /// <summary>
    /// The new state itself is not used: the redraw takes records and order from the service.
    /// </summary>
    void OnPresenceChanged(string userId, bool isOnline, bool isInGame) => RefreshFriendCard(userId);

    public void RefreshFriendCard(string? friendId)
    {
        if (allData.Friends.FriendOf(friendId) is not null)
            RefreshSoon();
    }

    /// <summary>News of a hundred friends come in one breath, and are shown together.</summary>
    void RefreshSoon()
    {
        if (!isLoaded || isStale)
            return;
        isStale = true;
        // The callback clears the mark before it draws, so that news coming in during the drawing
        // can ask for another redraw.
        After(0, () =>
        {
            isStale = false;
            SetFriendsData(PlayerPresenceSort.ByPresenceAndLastMessage(allData.Friends.KnownFriends));
        }, ClockKind.Real);
    }

    void CopyCode()
    {
        Host.Clipboard = inviteCodeText.GetText();
        TextCautionNotif.instance?.ShowSuccess(ServiceLocator.Get<StaticData>().playerUserIdCopiedMessage);
    }

    /// <summary>
    /// Opens the home panel only if it isn't open already.
    /// </summary>
    void LeaveToHome()
    {
        ClosePanel();
        if (ClientCoordinator.Instance is { } coordinator && !coordinator.IsOpenPanel<HomePanel>().IsOpen)
            Run(() => coordinator.OpenPanel<HomePanel>());
    }
}
