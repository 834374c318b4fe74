namespace Brelta.Client;

/// <summary>Which bubble a message gets, and what stands in it.</summary>
public static class ChatKinds
{
    /// <summary>The kind of a message. Of several flags the first here wins.</summary>
    public static ChatObjectKind Of(ChatMessageDto message, bool isOwn) => message switch
    {
        { promoteMessage: true } => ChatObjectKind.AdminPromote,
        { demoteMessage: true } => ChatObjectKind.ClanRoleNotice,
        { kickedMessage: true } => ChatObjectKind.SomeOneKicked,
        { joinedMessage: true } => ChatObjectKind.SomeOneJoined,
        { leftMessage: true } => ChatObjectKind.SomeOneLeft,
        { isPartyMessage: true } => PartyGameMode.Read(message.partyGameMode) == GameMode.Online2Vs2 ? ChatObjectKind.PartyGame2Vs2 : ChatObjectKind.PartyGame,
        { friendGiftPackage: true } => isOwn ? ChatObjectKind.FriendGiftRight : ChatObjectKind.FriendGiftLeft,
        _ when IsDonation(message) => ChatObjectKind.Donation,
        { stickerMassage: true } => isOwn ? ChatObjectKind.StickerRight : ChatObjectKind.StickerLeft,
        _ => isOwn ? ChatObjectKind.Right : ChatObjectKind.Left,
    };

    public static bool IsDonation(ChatMessageDto message) => message.isDonationMessage || message.donation is not null || !string.IsNullOrEmpty(message.donationRequestId);

    public static bool IsOwn(this ChatObjectKind kind) => kind is ChatObjectKind.Right or ChatObjectKind.StickerRight or ChatObjectKind.FriendGiftRight;

    /// <summary>Whether somebody says it, so that it may show their name and role.</summary>
    public static bool HasNameRow(this ChatObjectKind kind) => kind.IsOwn() || kind is ChatObjectKind.Left or ChatObjectKind.StickerLeft or ChatObjectKind.FriendGiftLeft;

    /// <summary>
    /// What stands in the bubble: of notices and invitations a sentence of the game, as markup; of all others what the
    /// sender wrote.
    /// </summary>
    public static string GetChatMessage(ChatMessageDto message, ChatObjectKind kind) => kind switch
    {
        ChatObjectKind.SomeOneLeft => About(message.SenderName, "chat.left_group"),
        ChatObjectKind.SomeOneJoined => About(message.SenderName, "chat.joined_group"),
        ChatObjectKind.SomeOneKicked => About(message.SenderName, "chat.was_kicked_from_group"),
        ChatObjectKind.PartyGame => About(message.SenderName, "chat.requested_4_player_game"),
        ChatObjectKind.PartyGame2Vs2 => About(message.SenderName, "chat.requested_2v2_game"),
        ChatObjectKind.ClanRoleNotice => FormatClanRoleNotice(message, "clan.was_demoted_from_co_leader"),
        ChatObjectKind.AdminPromote => FormatClanRoleNotice(message, "clan.was_promoted_co_leader"),
        _ => message.Content ?? "",
    };

    /// <summary>Words the notice of a new role. Some games write the whole sentence where the name belongs.</summary>
    static string FormatClanRoleNotice(ChatMessageDto message, string key)
    {
        if (message.roleNoticeSubjectName is not { Length: > 0 } subject)
            return RichText.Escape(message.Content ?? "");
        var sentence = LocalizationManager.Get(key).Replace("{0}", "").Trim();
        return sentence != "" && subject.Contains(sentence, StringComparison.Ordinal) ? RichText.Escape(subject) : About(subject, key);
    }

    static string About(string? name, string key) => LocalizationManager.GetFormatted(key, RichText.Name(name ?? ""));
}
