/*
 * Shows the clan chat's bubbles and the member cards from made-up data, without a clan on the
 * server. ExampleGroupChat replaces the chat's links to the server with fixed answers and fills
 * itself with one prepared page of messages when it opens. Its senders come from
 * ChatKindPages.Members, which also feeds the member cards and the donation rows of ClanPages.
 */
namespace Brelta.Gallery;

/// <summary>A chat of many, without a channel: every kind of bubble that only a clan has.</summary>
sealed class ExampleGroupChat : ChatPopup
{
    readonly PlayerInfo[] members = ChatKindPages.Members();

    protected override bool HasMoreHistory => true;

    /// <summary>
    /// Gives null for an id that none of the three members has, a null id included.
    /// </summary>
    public override PlayerInfo? FindGroupMember(string? userId) => Array.Find(members, member => member.UserId == userId);

    public override void OnOpen()
    {
        base.OnOpen();
        isGroupMessage = true;
        ChatMessageDto[] page =
        [
            new() { joinedMessage = true },
            new() { Content = Say.In("خوش اومدی! امشب همه هستیم.", "Welcome! We're all playing tonight.") },
            new() { promoteMessage = true, roleNoticeSubjectName = members[1].playerName },
            new() { isPartyMessage = true, partyCount = 2 },
            new() { isPartyMessage = true, partyCount = 4, partyGameMode = nameof(GameMode.Online2Vs2) },
            new() { stickerMassage = true, Content = Wire.Write(new StickerData(1, 2)) },
            new() { demoteMessage = true, roleNoticeSubjectName = members[2].playerName },
            new() { kickedMessage = true },
            new() { leftMessage = true },
        ];
        // Senders rotate from the third member: index 0 takes members[2], index 1 members[0]. That
        // makes the promoted and the demoted member the senders of their own notices. With nine
        // messages the times run from 63 minutes ago to 7 minutes ago, oldest first.
        foreach (var (index, message) in page.Index())
        {
            var sender = members[(index + 2) % members.Length];
            message.SenderId = sender.UserId;
            message.SenderName = sender.playerName;
            message.Timestamp = Host.Clock.Now.UtcDateTime.AddMinutes(7 * (index - page.Length));
        }
        SetMessages(page, HasMoreHistory);
    }

    /// <summary>
    /// From here on the overrides cut the chat off: incoming messages are dropped, sending reports
    /// false, and older history is an empty page rather than null.
    /// </summary>
    protected override void ServerMessageRecieved(ChatMessageDto message) { }

    protected override Task<bool> SendChat(string text, bool stickerMessage) => Task.FromResult(false);

    protected override Task<List<ChatMessageDto>?> FetchPage() => Task.FromResult<List<ChatMessageDto>?>([]);

    protected override void MarkAsRead() { }
}

static class ChatKindPages
{
    [Page]
    static void ChatKinds(Device game) => game.AtHome().Open<ExampleGroupChat>();

    [Page]
    static Node MemberCards()
    {
        var list = new Column { Padding = 36, Gap = 22 };
        foreach (var (index, member) in Members().Index())
        {
            var card = list.Add(index == 0 ? new GroupMemberCard() : new GroupMemberCard_Admin());
            card.SetInfo(member, MemberStatus.SuperAdmin, isGuest: false);
            // The donations fall with the index: 14, 8, 2. A fourth member would get -4.
            card.ApplyMonthlyDonations(14 - 6 * index);
        }
        var marks = list.Add(new Row { Gap = 50, Along = Align.Center, Padding = 20 });
        // Types 1 to 3 are shown as boosters, while 4 has its booster off and is the admin.
        for (var type = 1; type <= 4; type++)
            marks.Add(new AvatarHolder(180)).SetInfo(new PlayerInfo { current_avatar = type, booster = type < 4, boosterType = type, isAdmin = type == 4 });
        return new Node { Children = [new Background(Background.Home), list] };
    }

    /// <summary>
    /// Each call builds new objects, so a page may change its members without touching another
    /// page's.
    /// </summary>
    public static PlayerInfo[] Members() =>
    [
        new() { UserId = "1", playerName = Say.In("داریوش", "Darius"), current_avatar = 4, cup = 1240, online = true, memberStatus = MemberStatus.SuperAdmin },
        new() { UserId = "2", playerName = Say.In("سارا", "Sarah"), current_avatar = 3, cup = 615, online = true, inGame = true, memberStatus = MemberStatus.Admin },
        new() { UserId = "3", playerName = Say.In("کیان ۷۷", "Kian77"), current_avatar = 9, cup = 80, lastOnlineTime = -1, memberStatus = MemberStatus.Member },
    ];
}
