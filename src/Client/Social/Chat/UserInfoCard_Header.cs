/*
 * Shows a friend's avatar, name and presence, and opens their profile or the gift window.
 * Initialize must come first, since the other methods work on the friend it stores and have nobody
 * to show or open before that. UpdatePresence writes the new state into that stored PlayerInfo and
 * then redraws the status and the last online time from it.
 */
namespace Brelta.Client;

/// <summary>The friend at the head of a chat: a press opens the profile, the button beside it the gifts.</summary>
public sealed class UserInfoCard_Header : Row
{
    readonly AvatarHolder avatarHolder = new(116);
    readonly TextPrefab userName = new(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold, MaxLines = 1 };
    readonly OnlineStatus onlineStatus = new(onDark: true);
    readonly TextPrefab lastOnlineTimeText = new(fontSize: Look.Small) { Color = Color.White.Fade(0.65f) };
    /// <summary>
    /// The caller's own object and not a copy, so UpdatePresence changes it for everyone who holds
    /// it.
    /// </summary>
    PlayerInfo? currentInfo;

    public UserInfoCard_Header()
    {
        Gap = 16;
        var words = new Column { Grow = 1, Across = Align.Start, Children = [userName, new Row { Gap = 20, Children = [onlineStatus, lastOnlineTimeText] }] };
        Add(new Row { Grow = 1, Gap = 24, Pressed = ShowProfile, Children = [avatarHolder, words] }, new IconButton("heart-gift", Tone.White, 104) { Name = "Gifts", PressedAsync = ShowGifts });
    }

    public void Initialize(PlayerInfo info)
    {
        currentInfo = info;
        RefreshDisplay();
        avatarHolder.SetInfo(info);
        SetLastOnlineText(info);
    }

    public void SetLastOnlineText(PlayerInfo info) => lastOnlineTimeText.ShowLastOnline(info);

    public void RefreshDisplay()
    {
        if (currentInfo is not { } friend)
            return;
        // Being in a game implies being online: with online false and inGame true, the status is
        // still made from true and true.
        onlineStatus.SetStatus(OnlineStatus.Of(friend.online || friend.inGame, friend.inGame));
        userName.SetPlayerText(friend.playerName);
    }

    public void UpdatePresence(bool isOnline, bool isInGame)
    {
        if (currentInfo is null)
            return;
        currentInfo.TakePresence(isOnline, isInGame);
        RefreshDisplay();
        SetLastOnlineText(currentInfo);
    }

    void ShowProfile()
    {
        if (currentInfo is { } friend)
            Run(() => OthersProfilePopup.Show(friend));
    }

    async Task ShowGifts()
    {
        // Only a definite false stops the gifts. When no game info comes back, the pattern doesn't
        // match and the popup opens as usual.
        if (await Await(ServiceLocator.Get<AllData>().FetchGameInfo(showLoading: false)) is { chat_available: false })
            Toast.Plain("chat.gifting_friends_currently_disabled");
        else if (currentInfo is { } friend && ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<FriendGiftPopup>())?.SetFriend(friend);
    }
}
