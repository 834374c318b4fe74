/*
 * Puts an invite button, an online light and a padlock on the card of a friend. SetInfo must come
 * first, since the button reads the stored player only when it is pressed. The friend has to reach
 * two levels, one for inviting friends at all and one for the chosen game mode. The padlock shows
 * this from the level last known, while a press fetches the level anew and decides by that.
 */
namespace Brelta.Client;

/// <summary>A friend who can be invited into the party.</summary>
public sealed class FriendGameRequestCard : UserCard
{
    public readonly InviteButton invitation;

    readonly OnlineStatus status = new();
    readonly LevelLock padlock = new();

    public FriendGameRequestCard()
    {
        words.Add(status);
        invitation = line.Add(new InviteButton("matchmaking.invite", Tone.Green, RefreshAndCheckLevel,
            () => ServiceLocator.Get<PartyNetworkGameManager>().SendPartyInvite(cardPlayerInfo!.UserId!)));
        invitation.inviteButton.Add(padlock);
    }

    /// <summary>
    /// Read anew at each use, so a change of mode counts at the next check. Without an open
    /// matchmaking popup the four player mode applies.
    /// </summary>
    static GameMode Mode => MatchmakingPopup.Instance?.MatchmakingGameMode ?? GameMode.Online4Player;

    static int LevelForFriends => ServiceLocator.Get<StaticData>().friendInviteMinRequieredLevel;

    public override void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        base.SetInfo(player);
        ShowLevel(player.level);
        UpdateOnlineStatus(player.online, player.inGame);
    }

    /// <summary>Nothing: only the card's button answers.</summary>
    public override void SetOnclickAction() { }

    public void UpdateOnlineStatus(bool isOnline, bool isInGame)
    {
        status.SetStatus(OnlineStatus.Of(isOnline, isInGame));
        // The stored record is changed along with the light, because the popup sorts its cards by
        // that record.
        if (cardPlayerInfo is { } friend)
        {
            friend.online = isOnline;
            friend.inGame = isInGame;
        }
    }

    void ShowLevel(int level)
    {
        avatarHolder.Level = level;
        // The higher of the two levels decides: with 5 for friends and 8 for the mode, the padlock
        // compares with 8.
        padlock.Compare(level, Math.Max(LevelForFriends, OnlineMatchEntryUtils.RequiredLevel(Mode)));
    }

    /// <summary>Shows the friend's level as it is now, and says whether it is high enough for the match.</summary>
    async Task<bool> RefreshAndCheckLevel()
    {
        // When the fetch brings nothing, the check goes on with the level the card already knows.
        var friend = await Await(Data.GetPlayerInfo(cardPlayerInfo!.UserId, showLoading: true)) ?? cardPlayerInfo;
        ShowLevel(friend.level);
        // Checked one by one, not by the higher level, so that the message fits the level that is
        // missing. The second check runs only when the first has passed.
        return LevelLock.CheckFriend(friend.level, OnlineMatchEntryUtils.RequiredLevel(Mode), "level.friend_not_reached_section")
            && LevelLock.CheckFriend(friend.level, LevelForFriends, "level.friend_not_reached_friendly");
    }
}
