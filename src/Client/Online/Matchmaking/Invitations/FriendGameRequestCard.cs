namespace Brelta.Client;

/// <summary>A friend who can be invited into the party.</summary>
public sealed class FriendGameRequestCard : UserCard
{
    public readonly InviteButton invitation;

    readonly OnlineStatus status = new();

    public FriendGameRequestCard()
    {
        words.Add(status);
        invitation = line.Add(new InviteButton("matchmaking.invite", Tone.Green, HasTheLevel,
            () => ServiceLocator.Get<PartyNetworkGameManager>().SendPartyInvite(cardPlayerInfo!.UserId!)));
    }

    public override void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        base.SetInfo(player);
        avatarHolder.Level = player.level;
        UpdateOnlineStatus(player.online, player.inGame);
    }

    /// <summary>Only its button answers.</summary>
    public override void SetOnclickAction() { }

    public void UpdateOnlineStatus(bool isOnline, bool isInGame)
    {
        status.SetStatus(OnlineStatus.Of(isOnline, isInGame));
        if (cardPlayerInfo is { } friend)
            (friend.online, friend.inGame) = (isOnline, isInGame);
    }

    /// <summary>By the friend's record as it is now, where that can be had.</summary>
    async Task<bool> HasTheLevel()
    {
        var mode = MatchmakingPopup.Instance?.MatchmakingGameMode ?? GameMode.Online4Player;
        var friend = await Await(Data.GetPlayerInfo(cardPlayerInfo!.UserId, showLoading: true)) ?? cardPlayerInfo;
        avatarHolder.Level = friend.level;
        return OnlineMatchEntryUtils.HasLevel(friend, OnlineMatchEntryUtils.RequiredLevel(mode), "level.friend_not_reached_section")
            && OnlineMatchEntryUtils.HasLevel(friend, ServiceLocator.Get<StaticData>().friendInviteMinRequieredLevel, "level.friend_not_reached_friendly");
    }
}
