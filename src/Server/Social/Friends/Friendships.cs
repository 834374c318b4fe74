namespace Brelta.Server;

/// <summary>Who is what to whom. Each of two players has a link to the other, and both change in one step.</summary>
public sealed partial class Friendships : Feature
{
    public const int Limit = 100;
    const string LimitReached = "FRIEND_LIMIT_REACHED";
    const int Asks = -2, Accepted = -3, Removed = -9, Declined = 111;

    /// <summary>The states of the built-in listing.</summary>
    enum Link { Friend, Sent, Received, Blocked }

    public override Schema Tables => new("friends", """
        CREATE TABLE friends (user_id TEXT NOT NULL, other_id TEXT NOT NULL, state INTEGER NOT NULL, time INTEGER NOT NULL, PRIMARY KEY (user_id, other_id));
        CREATE INDEX friends_other ON friends (other_id);
        """);

    public bool AreFriends(string userId, string otherId) => LinkOf(userId, otherId) == Link.Friend;

    public bool HasBlocked(string userId, string otherId) => LinkOf(userId, otherId) == Link.Blocked;

    public bool HasAsked(string userId, string otherId) => LinkOf(userId, otherId) == Link.Sent;

    public List<string> FriendsOf(string userId) => Linked(userId, Link.Friend);

    /// <summary>The users whose requests wait for this player's answer.</summary>
    public List<string> AskersOf(string userId) => Linked(userId, Link.Received);

    /// <summary>Sends a request, or accepts the other's. To ask again, or to ask a friend, changes nothing.</summary>
    /// <exception cref="Refusal">One has blocked the other, or has no room for another friend.</exception>
    public void Ask(Account asker, Account other)
    {
        var link = LinkOf(asker.Id, other.Id);
        if (asker.IsBanned)
            throw new Refusal("PLAYER_BANNED");
        if (asker == other)
            throw new Refusal("CANNOT_FRIEND_SELF");
        if (link == Link.Blocked)
            throw new Refusal("SELF_BLOCKED_TARGET", new { target_user_id = other.Id });
        if (HasBlocked(other.Id, asker.Id))
            throw new Refusal("PLAYER_BLOCKED");
        if (link is Link.Friend or Link.Sent)
            return;
        if (!HasRoom(asker.Id) || (link == Link.Received && !HasRoom(other.Id)))
            throw new Refusal(LimitReached);

        if (link == Link.Received)
        {
            Join(asker.Id, other.Id);
            Tell(other.Id, Accepted, asker, "accepted your friend request");
            return;
        }
        SetLink(asker.Id, other.Id, Link.Sent);
        SetLink(other.Id, asker.Id, Link.Received);

        // A request that was taken back stays in the inbox. Many from one player would push out everything else.
        Notices.Withdraw(other.Id, Asks, asker.Id);
        Tell(other.Id, Asks, asker, "wants to add you as a friend");
        Raise(new FriendRequested(asker.Id, other.Id));
    }

    /// <summary>Makes two players friends as an operator would: nothing is checked and nobody is told.</summary>
    public void Join(string userId, string otherId)
    {
        SetLink(userId, otherId, Link.Friend);
        SetLink(otherId, userId, Link.Friend);
    }

    public bool HasRoom(string userId) => FriendsOf(userId).Count < Limit;

    /// <summary>Ends friendship and requests. A block of either stays.</summary>
    void Part(string byId, string otherId)
    {
        var wereFriends = AreFriends(byId, otherId);
        Db.Run($"DELETE FROM friends WHERE state <> {(int)Link.Blocked} AND (user_id = {byId} AND other_id = {otherId} OR user_id = {otherId} AND other_id = {byId})");
        if (wereFriends)
            Raise(new FriendshipEnded(byId, otherId));
    }

    void Tell(string userId, int code, Account sender, string deed) =>
        Notices.Send(userId, code, $"{sender.Player.username} {deed}", new { sender.Player.username }, sender.Id);

    Link? LinkOf(string userId, string otherId) => (Link?)Db.One<int?>($"SELECT state FROM friends WHERE user_id = {userId} AND other_id = {otherId}");

    List<string> Linked(string userId, Link link) => Db.List<string>($"SELECT other_id FROM friends WHERE user_id = {userId} AND state = {(int)link} ORDER BY rowid");

    void SetLink(string userId, string otherId, Link link) => Db.Run($"INSERT OR REPLACE INTO friends VALUES ({userId}, {otherId}, {(int)link}, {UnixNow})");
}
