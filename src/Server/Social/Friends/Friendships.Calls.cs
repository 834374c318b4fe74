/*
 * Serves the friend list and lets players add, remove and count friends. Both ways of adding end
 * in Ask, which decides between a new request and an acceptance. Ending a friendship has two
 * phases: Delete removes the links and, after the commit, notes the pair in unannounced;
 * AnnounceRemoval later uses up that note to send one notice.
 */
namespace Brelta.Server;

// Asking, answering and parting, by the built-in ways and by the game's own calls.
public sealed partial class Friendships
{
    /// <summary>
    /// A request for 1000 entries still gets at most 100, with a cursor for the rest.
    /// </summary>
    const int RemovedByFriend = 113, MaxListSize = 1000, MaxPageSize = 100;

    /// <summary>Removals that their game has not yet announced. Nobody can announce one that never happened.</summary>
    readonly HashSet<(string ById, string OtherId)> unannounced = [];

    [Route("GET /v2/friend")]
    object List(Request request)
    {
        // Requests have no limit, and a thousand accounts in one answer would hold up everybody else.
        var limit = Math.Min(request.Limit(MaxListSize, otherwise: MaxListSize), MaxPageSize);
        // A missing or unreadable state becomes null, which switches the filter off, so blocked
        // players are listed too.
        var state = int.TryParse(request.Query("state"), out var asked) ? asked : (int?)null;
        var skipped = request.Query("cursor") is not { } cursor ? 0 : Cursor.Read<int?>(cursor) ?? throw ApiError.Invalid("Cursor is invalid.");
        // One row beyond the limit shows whether more follow: with a limit of 100, a 101st row
        // gives a cursor of skipped + 100 and is itself left for the next page.
        var links = Db.List(
            $"SELECT other_id, state, time FROM friends WHERE user_id = {request.UserId} AND ({state} IS NULL OR state = {state}) ORDER BY state, rowid LIMIT {limit + 1} OFFSET {skipped}",
            row => (Id: row.Text(0), State: row.Int(1), Time: row.Long(2)));
        return new
        {
            friends = links.Take(limit).Select(link => new { user = Accounts[link.Id].ToUser(), state = link.State, update_time = ServerJson.Time(link.Time), metadata = "{}" }).OrNull(),
            cursor = links.Count > limit ? Cursor.Write(skipped + limit) : null,
        };
    }

    [Route("POST /v2/friend", ReadsBody = false)]
    void Add(Request request)
    {
        // A block in either direction skips that account silently, so the others are still asked;
        // Ask would refuse instead.
        foreach (var other in Named(request, "Cannot add self as friend.").Where(other => !HasBlocked(request.UserId, other.Id) && !HasBlocked(other.Id, request.UserId)))
        {
            try
            {
                Ask(request.Account, other);
            }
            catch (Refusal refusal)
            {
                throw ApiError.Invalid(refusal.Message);
            }
        }
    }

    [Route("DELETE /v2/friend")]
    void Delete(Request request)
    {
        foreach (var other in Named(request, "Cannot delete self."))
        {
            // Read before Part deletes it, since the notices below depend on what the link was.
            var link = LinkOf(request.UserId, other.Id);
            // Without a link, or with the player's own block, there is nothing to part. Deleting
            // therefore also lifts a block, and the other hears nothing.
            if (link is null or Link.Blocked)
            {
                Unblock(request.UserId, other.Id);
                continue;
            }
            Part(request.UserId, other.Id);
            Tell(other.Id, Removed, request.Account, "removed you as a friend");
            if (link == Link.Received)
                Notices.Send(other.Id, Declined, "Decline FriendShip Request", new { request.Account.Player.playerName }, request.UserId);
            if (link == Link.Friend)
                Server.AfterCommit(() => unannounced.Add((request.UserId, other.Id)));
        }
    }

    /// <summary>The accounts that a request names. Those whom nobody knows are left out.</summary>
    List<Account> Named(Request request, string ifSelf)
    {
        // OfType drops the nulls of failed look-ups. An account named twice stays twice, but its
        // second turn finds Sent or Friend in Ask, or no link in Delete, and changes nothing.
        List<Account> named = [.. request.Queries("ids").Select(Accounts.Find).Concat(request.Queries("usernames").Select(Accounts.WithUsername)).OfType<Account>()];
        // Naming oneself refuses the whole request before any account is handled.
        return named.Contains(request.Account) ? throw ApiError.Invalid(ifSelf) : named;
    }

    [Call("send_friend_request")]
    void AskById(Request request) => Ask(request.Account, TargetOf(request));

    [Call("sendfriendbycode")]
    void AskByCode(Request request) => Ask(request.Account, Accounts.WithInviteCode(request.Text("code")) ?? throw new Refusal("INVALID_CODE"));

    [Call("remove_friend_notification")]
    void AnnounceRemoval(Request request)
    {
        // Remove succeeds once for each noted pair, so a repeated call sends nothing. The pairs
        // are held in memory only.
        if (request.Text("receiver_id") is var otherId && unannounced.Remove((request.UserId, otherId)))
            Notices.Send(otherId, RemovedByFriend, "Remove Friend", senderId: request.UserId);
    }

    /// <summary>The other has heard of it when the request was deleted.</summary>
    [Call("decline_friend_request_notification")]
    static void AnnounceDecline() { }

    [Call("get_friends_count")]
    object Count(Request request)
    {
        var user = Accounts.Find(request.Text("user_id")) ?? throw new Refusal("USER_NOT_FOUND");
        var count = FriendsOf(user.Id).Count;
        // A limit in the request affects only this answer; HasRoom goes on using Limit.
        var limit = request.IntOrNull("limit") ?? Limit;
        return new { success = true, count, limit, reached = count >= limit, user_id = user.Id };
    }

    Account TargetOf(Request request) => Accounts.Find(request.Text("targetUserId")) ?? throw new Refusal("USER_NOT_FOUND");
}
