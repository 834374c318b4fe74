/*
 * Lists the friends who can be invited, under the card of the player's clan. friendCards holds one
 * card per user id, and cards are added through AddCardOf and removed through RemoveFriendCard,
 * which also keep the notice for an empty list right. The first list is loaded on opening; after
 * that, presence changes, changes of the friends list and calls to OfferAgain and NoteJoined add,
 * remove, refresh and sort cards. Since these can overlap with loading, AddCardOf checks each
 * friend again at the moment of adding.
 */
namespace Brelta.Client;

/// <summary>Whom the leader can bring into the party: the clan, and the friends who are online. It follows them as they come and go.</summary>
public sealed class FriendGameRequestPopup : Popup
{
    /// <summary>So many cards appear one by one, and the rest at once.</summary>
    const int StaggeredCards = 15;
    const double SecondsBetweenCards = 0.01;

    public readonly ClanInviteCard clanCard = new();

    readonly Dictionary<string, FriendGameRequestCard> friendCards = [];
    readonly SettlingColumn content = new() { Gap = 20 };
    readonly EmptyState noOnlineFriendsText = new("see-no-evil", "friend.no_online_friends") { Active = false };
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly PartyNetworkGameManager party = ServiceLocator.Get<PartyNetworkGameManager>();

    public FriendGameRequestPopup()
    {
        var list = new ScrollView { Padding = new Edges(20, 16), Children = [content] };
        var sheet = new Sheet("matchmaking.invite_title", Look.Blue, "party-popper")
        {
            Width = 980,
            Children = [new Stack { Padding = new Edges(20, 0), Children = [clanCard] }, new Node { Height = 800, Children = [noOnlineFriendsText, list] }],
        };
        sheet.Padding = sheet.Padding with { Start = 24, End = 24 };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public FriendGameRequestCard? CardOf(string userId) => friendCards.GetValueOrDefault(userId);

    /// <summary>
    /// Listening starts before the lists are loaded, so that a change during loading isn't missed.
    /// OnDestroyed takes both listeners off again.
    /// </summary>
    public override void OnOpen()
    {
        base.OnOpen();
        allData.AddPresenceChangedListener(OnPresenceChanged);
        allData.Friends.FriendsChanged += FollowFriends;
        Run(clanCard.Load);
        Run(ShowFriends);
    }

    protected override void OnDestroyed()
    {
        allData.RemovePresenceChangedListener(OnPresenceChanged);
        allData.Friends.FriendsChanged -= FollowFriends;
    }

    async Task ShowFriends()
    {
        var friends = await Await(allData.Friends.GetFriendsListAnew());
        // The list is fixed before the first pause, since cards can be added and removed while the
        // loop waits.
        foreach (var (index, friend) in friends.Where(IsOffered).OrderByDescending(PlayerPresenceSort.PresencePriority).ToList().Index())
        {
            // Only the id is passed on: during the pauses the friend may have gone offline, joined
            // the party or got a card by another way, so AddCardOf looks the friend up anew.
            AddCardOf(friend.UserId);
            // Places 0 to 14 each wait 0.01 seconds, about 0.15 seconds together; from place 15 on
            // there is no pause.
            if (index < StaggeredCards)
                await RealSeconds(SecondsBetweenCards);
        }

        // Needed when no friend was offered at all, as then no card was added that would have
        // brought up the notice.
        UpdateNoOnlineFriendsText();
    }

    /// <summary>
    /// Online, not yet in the party and without a card. A friend with a pending invitation is still
    /// offered, and AddCardOf marks that card as sent.
    /// </summary>
    bool IsOffered(PlayerInfo friend) => friend is { online: true, UserId: { } id } && !party.AcceptList.Contains(id) && !friendCards.ContainsKey(id);

    void AddCardOf(string? userId)
    {
        if (allData.Friends.FriendOf(userId) is not { } friend || !IsOffered(friend))
            return;
        var card = friendCards[friend.UserId!] = content.Add(new FriendGameRequestCard());
        card.SetInfo(friend);
        card.invitation.IsSent = party.PendingList.Contains(friend.UserId!);
        UpdateNoOnlineFriendsText();
    }

    /// <summary>
    /// The clan card is told first and in each case, since a clan member needn't be a friend.
    /// Below, going offline removes the friend's card, a known card is updated and sorted, and
    /// anybody else online is tried as a new card.
    /// </summary>
    void OnPresenceChanged(string userId, bool isOnline, bool isInGame)
    {
        clanCard.SetPresence(userId, isOnline, isInGame);
        if (!isOnline)
        {
            RemoveFriendCard(userId);
        }
        else if (CardOf(userId) is { } card)
        {
            card.UpdateOnlineStatus(isOnline, isInGame);
            ReorderFriendCardsByPresence();
        }
        else
        {
            OfferAgain(userId);
        }
    }

    /// <summary>Somebody has come online, or has left the party.</summary>
    public void OfferAgain(string userId) => Run(() => TryAddOnlineFriendCard(userId));

    async Task TryAddOnlineFriendCard(string userId)
    {
        // The friends list has to be there first, because AddCardOf drops an id that it can't find
        // among the friends.
        await Await(allData.GetFriendsList());
        AddCardOf(userId);
        ReorderFriendCardsByPresence();
    }

    /// <summary>Friends have come or gone, or were fetched anew.</summary>
    void FollowFriends()
    {
        // Goes through a copy, as the loop itself removes cards from the dictionary.
        foreach (var (userId, card) in friendCards.ToList())
        {
            if (allData.Friends.FriendOf(userId) is not { } friend)
                RemoveFriendCard(userId);
            else if (friend != card.GetPlayerInfo())
                card.SetInfo(friend);
        }

        // Friends who already have a card are turned away by IsOffered, so nobody is listed twice.
        allData.Friends.KnownFriends.ForEach(friend => AddCardOf(friend.UserId));
        ReorderFriendCardsByPresence();
    }

    /// <summary>After the last friend nobody is left to invite, and the list would only hide the lobby.</summary>
    public void NoteJoined(string userId)
    {
        // Somebody who joins without having a card here must not close the popup.
        if (CardOf(userId) is null)
            return;
        RemoveFriendCard(userId);
        if (friendCards.Count > 0)
            return;
        ClosePopup();
        // Whoever is just pressing something here doesn't mean what comes to light.
        PressGuard.Distrust(Host.Scenes.Root!);
    }

    void RemoveFriendCard(string userId)
    {
        // Going offline is reported for people without a card too; for them nothing happens.
        if (!friendCards.Remove(userId, out var card))
            return;
        card.Destroy();
        UpdateNoOnlineFriendsText();
    }

    void ReorderFriendCardsByPresence()
    {
        // Equal friends keep their present order, so cards don't jump about. The order is fixed
        // before places are written, because the place is itself part of the sort. Cards at places
        // 0, 1, 2 with priorities 1, 2, 2 end up at 2, 0, 1.
        var ordered = friendCards.Values.OrderByDescending(card => PlayerPresenceSort.PresencePriority(card.GetPlayerInfo())).ThenBy(card => card.SiblingIndex).ToList();
        foreach (var (place, card) in ordered.Index())
            card.SiblingIndex = place;
    }

    void UpdateNoOnlineFriendsText() => noOnlineFriendsText.Active = friendCards.Count == 0;
}
