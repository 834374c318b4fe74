/*
 * Shows the player's clan with a count of members who could join a game, and lets the player
 * advertise the party in the clan chat. Load fetches in stages: first the clan, then its name and
 * picture, then the members, whose records stay in a cache. SetPresence changes those cached
 * records as members come and go, so the count can be worked out again without another fetch.
 * Without a clan the card keeps its place but is greyed, with its button off.
 */
namespace Brelta.Client;

/// <summary>The player's clan, how many of its members are free to play, and the button that advertises the party in its chat.</summary>
public sealed class ClanInviteCard : Card
{
    public readonly InviteButton SendGroupGamRequest;
    public readonly OnlineStatus clanOnlineStatus = new() { Active = false };

    readonly Image groupAvatar = new("shield") { Width = 120, Height = 120 };
    readonly TextPrefab groupName = new() { Weight = Weight.Bold, MaxLines = 1, MinFontSize = Look.Small };
    readonly TextPrefab InNoGroupGamText = new("matchmaking.no_clan", Look.Small) { Wrap = true, Color = Look.SoftInk };

    List<PlayerInfo> clanMembersCache = [];

    public ClanInviteCard()
    {
        Padding = new Edges(30, 22);
        Body = new Brush(Look.Cream, Tone.Gold.Body.Top);
        // The tick is taken from the party, so a card built after the invitation went out still
        // shows it as sent.
        SendGroupGamRequest = new InviteButton("matchmaking.invite_clan", Tone.Blue, CheckThatChatIsOn, Party.SendPartyInviteToGroup) { IsSent = Party.SentGroupParty };
        Add(new Row { Gap = 28, Children = [groupAvatar, new Column { Grow = 1, Children = [groupName, InNoGroupGamText, clanOnlineStatus] }, SendGroupGamRequest] });
        // Also until a clan is known, or the list would grow as it opens.
        Show(hasClan: false);
    }

    static AllData Data => ServiceLocator.Get<AllData>();

    static PartyNetworkGameManager Party => ServiceLocator.Get<PartyNetworkGameManager>();

    /// <summary>
    /// Takes the clan that is already known and rereads it only when there is none. The card is
    /// switched over before the slower name, picture and members arrive.
    /// </summary>
    public async Task Load()
    {
        var clan = Data.GetCurrentGroup ?? await Await(Data.RereadGroup());
        Show(hasClan: clan is not null);
        UpdateClanOnlineUi();
        if (clan is null)
            return;

        var me = Data.thisPlayer;
        groupName.SetPlayerText(string.IsNullOrEmpty(me?.clan_name) ? clan.Name : me.clan_name);
        // The clan's own picture number comes first, then the one in the player's record, then 1.
        // With "abc" in the clan and "4" in the record the result is 4.
        var avatarId = int.TryParse(clan.AvatarUrl, out var id) || int.TryParse(me?.clan_avatar, out id) ? id : 1;
        groupAvatar.Picture = (await Await(Data.GetGroupAvatar(avatarId)))?.face ?? groupAvatar.Picture;
        await RefreshClanOnlineCountAsync(clan.Id);
    }

    void Show(bool hasClan)
    {
        groupName.Active = SendGroupGamRequest.inviteButton.Interactable = hasClan;
        InNoGroupGamText.Active = groupAvatar.Grey = !hasClan;
    }

    /// <summary>
    /// The members are cached before their presence is followed, because SetPresence ignores
    /// anybody who isn't in the cache. The count is drawn only after both steps.
    /// </summary>
    async Task RefreshClanOnlineCountAsync(string clanId)
    {
        clanMembersCache = (await Await(Data.Clans.GetGroupMembers(clanId))).Members;
        await Await(ServiceLocator.Get<ServerHandler>().FollowUserStatusAsync(clanMembersCache));
        UpdateClanOnlineUi();
    }

    /// <summary>
    /// Presence changes reach this for people outside the clan too. They aren't found in the cache
    /// and change nothing.
    /// </summary>
    public void SetPresence(string userId, bool isOnline, bool isInGame)
    {
        if (clanMembersCache.Find(member => member.UserId == userId) is not { } member)
            return;
        member.online = isOnline;
        member.inGame = isInGame;
        UpdateClanOnlineUi();
    }

    public static int CountClanOnlineNotInGame(IEnumerable<PlayerInfo> members) => members.Count(member => member is { online: true, inGame: false });

    /// <summary>As long as nobody is known, not even the player, it isn't known who is there either.</summary>
    void UpdateClanOnlineUi()
    {
        clanOnlineStatus.Active = clanMembersCache.Count > 0;
        // The player is left out, or being online would count as company. With three members
        // online, one of them the player and one in a game, the count is 1.
        var free = CountClanOnlineNotInGame(clanMembersCache.Where(member => member.UserId != Data.thisPlayer?.UserId));
        if (free > 0)
            clanOnlineStatus.SetStatusLight(OnlineStatusEnum.Online, LocalizationManager.GetFormatted("matchmaking.online", free));
        else
            clanOnlineStatus.SetStatusLight(OnlineStatusEnum.Offline, LocalizationManager.Get("matchmaking.no_one_s_online"));
    }

    /// <summary>
    /// Runs before the invitation is sent. When no game info comes back, the chat counts as
    /// switched off, and the toast tells the player why nothing was sent.
    /// </summary>
    static async Task<bool> CheckThatChatIsOn()
    {
        if (await Data.FetchGameInfo(forceFetch: false, showLoading: false) is { chat_available: true })
            return true;
        Toast.Plain("matchmaking.clans_currently_disabled");
        return false;
    }
}
