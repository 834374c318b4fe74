using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>
/// One message of a friend's or the clan's chat. Its JSON is the content of the channel's message, so the names and
/// their order are what other players' games read. The flags tell the kinds apart.
/// </summary>
public sealed class ChatMessageDto
{
    public string? id;
    public string? SenderId;
    public string? SenderUsername;

    /// <summary>The text; of a sticker its JSON, of a party invitation the party's id.</summary>
    public string? Content;

    /// <summary>In UTC. A reader takes the channel's time, whatever the sender wrote.</summary>
    public DateTime Timestamp;

    public bool IsGroupMessage;
    public string? GroupId;
    public string? SenderName;
    public bool joinedMessage;
    public bool requestDenied;
    public bool leftMessage;
    public bool kickedMessage;
    public bool clanRoleNoticeMessage;
    public bool stickerMassage;
    public bool deletedMessage;
    public int partyCount;
    public bool isPartyMessage;
    public bool promoteMessage;
    public bool demoteMessage;
    public string? roleNoticeSubjectName;
    public string? targetUserId;
    public string? partyGameMode;

    /// <summary>The two ends of a direct channel.</summary>
    public string? userId1, userId2;

    public bool friendGiftPackage;

    /// <summary>"bought" until the recipient accepts it, then "bought_and_received".</summary>
    public string? giftState;

    public string? packageId;
    [JsonPropertyName("name")] public string? packageName;
    [JsonPropertyName("packageDescription")] public string? friendGiftDescription;
    public bool rewardsPending;
    public string? purchaserUserId;
    public string? recipientUserId;
    [JsonPropertyName("message")] public string? friendGiftPreview;
    [JsonPropertyName("rewards")] public FriendGiftRewardsData? friendGiftRewards;
    public bool isDonationMessage;
    public DonationRequestDto? donation;
    public string? donationRequestId;

    [JsonIgnore] public FriendGiftKind friendGiftKind => FriendGiftKindMapper.FromPackageId(packageId);

    /// <summary>It was there before and has only changed, as an advert does when somebody joins the party. That is no news.</summary>
    [JsonIgnore] public bool IsChange { get; set; }

    /// <summary>Is of a kind that only a clan's chat has.</summary>
    [JsonIgnore]
    public bool HasClanFlag => joinedMessage || requestDenied || leftMessage || kickedMessage || clanRoleNoticeMessage || isPartyMessage
        || promoteMessage || demoteMessage || isDonationMessage;

    /// <summary>No chat shows it any more. A request for a ticket may only be marked as cancelled.</summary>
    [JsonIgnore] public bool IsTakenBack => deletedMessage || donation is { IsCancelled: true };

    /// <summary>Takes away everything that would make this a message of a clan.</summary>
    public void DropClanFlags()
    {
        IsGroupMessage = joinedMessage = requestDenied = leftMessage = kickedMessage = clanRoleNoticeMessage = false;
        isPartyMessage = promoteMessage = demoteMessage = isDonationMessage = false;
        GroupId = donationRequestId = null;
        donation = null;
    }
}
