namespace Brelta.Server;

/// <summary>A clan's channel is for its members. The games believe what a message claims to be, so the claims are checked here.</summary>
sealed class ClanChats : Feature
{
    static readonly string[] serversKeys = ["kickedMessage", "joinedMessage", "leftMessage", "requestDenied", "isDonationMessage", "donation", "donationRequestId"];
    static readonly string[] leadersKeys = ["clanRoleNoticeMessage", "promoteMessage", "demoteMessage"];

    [On]
    void Admit(ChannelEntering entering) => entering.IsAllowed |= entering.Channel.GroupId is { } clanId && Get<Clans>().IsMember(entering.UserId, clanId);

    [On]
    void Check(ChannelWriting writing)
    {
        if (writing.Channel.GroupId is not { } clanId)
            return;
        if (writing.Content.Sets(serversKeys) || (writing.Content.Sets(leadersKeys) && Get<Clans>().RoleOf(writing.Writer.Id, clanId) != ClanRole.Leader))
            throw ApiError.Invalid("FORBIDDEN_CONTENT");
    }
}
