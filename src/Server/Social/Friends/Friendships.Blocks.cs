/*
 * Blocks, unblocks and lists players, and holds back notices by the same rows. A block is one row,
 * from blocker to blocked, so each of two players can block the other independently. HoldBack only
 * ever sets the flag: a notice that is already held back stays so.
 */
namespace Brelta.Server;

// Keeping somebody away. The blocked player is not told.
public sealed partial class Friendships
{
    [Call("block_player")]
    object BlockPlayer(Request request)
    {
        var other = TargetOf(request);
        if (other == request.Account)
            throw new Refusal("CANNOT_BLOCK_SELF");
        // Must come before the block is written: Part tells from the Friend link whether to raise
        // FriendshipEnded, and SetLink would overwrite that link.
        Part(request.UserId, other.Id);
        SetLink(request.UserId, other.Id, Link.Blocked);
        return new { success = true, blocked_user_id = other.Id, blocked_ids = Linked(request.UserId, Link.Blocked) };
    }

    [Call("unblock_player")]
    object UnblockPlayer(Request request)
    {
        var other = TargetOf(request);
        Unblock(request.UserId, other.Id);
        return new { success = true, unblocked_user_id = other.Id, blocked_ids = Linked(request.UserId, Link.Blocked) };
    }

    [Call("get_blocked_players")]
    object BlockedPlayers(Request request) => new { success = true, blocked_ids = Linked(request.UserId, Link.Blocked) };

    /// <summary>Nothing from a player reaches somebody who has blocked them.</summary>
    [On]
    void HoldBack(NoticeLeaving notice) => notice.IsHeldBack |= notice.SenderId is { } sender && HasBlocked(notice.UserId, sender);

    /// <summary>
    /// The state in the condition leaves a friendship or an open request untouched.
    /// </summary>
    void Unblock(string userId, string otherId) => Db.Run($"DELETE FROM friends WHERE user_id = {userId} AND other_id = {otherId} AND state = {(int)Link.Blocked}");
}
