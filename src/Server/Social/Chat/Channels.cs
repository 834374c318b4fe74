/*
 * Keeps the table of who sits in which channel, in memory, one seat for each socket and channel. A
 * join asks the listeners for admission, then reuses or takes a seat. Leaving, eviction and a
 * closed socket all end in Unseat with different conditions. Since the seats are no database rows,
 * both ways of changing the list register their own undoing with Server.OnRollback.
 */
namespace Brelta.Server;

/// <summary>
/// The chat channels as the protocol has them: who sits in which, and what they write. Who may enter one and what may be said
/// there is for the listeners of <see cref="ChannelEntering"/> and <see cref="ChannelWriting"/>.
/// </summary>
public sealed partial class Channels : Feature
{
    /// <summary>
    /// The types of a join are not the prefixes of channel ids: a direct chat is asked for with 2,
    /// but its id starts with 4.
    /// </summary>
    const int DirectType = 2, GroupType = 3, WantsToChat = -1;

    sealed record Seat(ChatChannel Channel, PlayerSocket Socket, bool Persists, bool IsHidden)
    {
        public object Presence => Socket.Presence(persistence: Persists);
    }

    readonly List<Seat> seats = [];

    /// <summary>Takes somebody out of a channel, who still gets what was posted before.</summary>
    public void Evict(ChatChannel channel, string userId) => Unseat(seat => seat.Channel == channel && seat.Socket.UserId == userId);

    [Message("channel_join", "target", "type", "persistence", "hidden")]
    object Join(Request request)
    {
        var target = request.TextOrNull("target") ?? "";
        var channel = request.IntOrNull("type") switch
        {
            DirectType => ChatChannel.Between(request.UserId, target),
            GroupType => ChatChannel.OfGroup(target),
            _ => throw ApiError.Invalid("Unrecognized channel type"),
        };
        // One yes is enough, since the listeners add theirs with |=: DirectChats for friends,
        // ClanChats for members of the clan.
        if (!Admits(channel, request.UserId))
            throw ApiError.Invalid($"{(channel.IsDirect ? "User ID" : "Group")} not found: Invalid channel target");

        var present = SeatsIn(channel).Where(seat => !seat.IsHidden).Select(seat => seat.Presence).OrNull();
        // A socket that joins again gets its old seat back, so nobody hears of a second join, and
        // the persistence and hidden flags of the repeated request change nothing.
        var own = SeatOf(channel, request.Socket) ?? TakeSeat(new(channel, request.Socket, request.FlagOrNull("persistence") ?? true, request.Flag("hidden")));
        return new { channel = channel.Mark(new { id = channel.Id, self = own.Presence, presences = present }) };
    }

    Seat TakeSeat(Seat seat)
    {
        seats.Add(seat);
        Server.OnRollback(() => seats.Remove(seat));
        // The seat is already in the list, so the newcomer's own socket gets the join event as
        // well. A hidden seat is not announced, yet it receives what the others do.
        if (!seat.IsHidden)
            Tell(seat.Channel, "channel_presence_event", seat.Channel.Mark(new { channel_id = seat.Channel.Id, joins = new[] { seat.Presence } }));

        var userId = seat.Socket.UserId;
        var username = seat.Socket.Username;
        // PartnerOf is null for a group, so only direct chats invite. A partner with a seat here,
        // even a hidden one, needs no notice.
        if (seat.Channel.PartnerOf(userId) is { } partner && SeatsIn(seat.Channel).All(other => other.Socket.UserId != partner))
        {
            // One is enough, however often the line comes back.
            Notices.Withdraw(partner, WantsToChat, userId);
            Notices.Send(partner, WantsToChat, $"{username} wants to chat", new { username }, userId);
        }
        return seat;
    }

    [Message("channel_leave", "channel_id")]
    void Leave(Request request)
    {
        var channel = ChannelOf(request);
        Unseat(seat => seat.Channel == channel && seat.Socket == request.Socket);
    }

    [On]
    void Closed(SocketClosed closed) => Unseat(seat => seat.Socket == closed.Socket);

    /// <summary>
    /// The condition runs twice, first to remember the seats and then to remove them, so it must
    /// give the same answer both times. Removal comes before Tell, so those who go don't get their
    /// own leave event.
    /// </summary>
    void Unseat(Predicate<Seat> goes)
    {
        var gone = seats.FindAll(goes);
        seats.RemoveAll(goes);
        Server.OnRollback(() => seats.AddRange(gone));
        foreach (var seat in gone.Where(seat => !seat.IsHidden))
            Tell(seat.Channel, "channel_presence_event", seat.Channel.Mark(new { channel_id = seat.Channel.Id, leaves = new[] { seat.Presence } }));
    }

    static ChatChannel ChannelOf(Request request) => ChatChannel.Parse(request.TextOrNull("channel_id") ?? "");

    bool Admits(ChatChannel channel, string userId) => Raise(new ChannelEntering(channel, userId)).IsAllowed;

    IEnumerable<Seat> SeatsIn(ChatChannel channel) => seats.Where(seat => seat.Channel == channel);

    /// <summary>
    /// Looks for the socket and not the user: a player with two connections has two seats, and
    /// leaving with one keeps the other.
    /// </summary>
    Seat? SeatOf(ChatChannel channel, PlayerSocket socket) => SeatsIn(channel).FirstOrDefault(seat => seat.Socket == socket);

    void Tell(ChatChannel channel, string kind, object body)
    {
        foreach (var seat in SeatsIn(channel))
            seat.Socket.Send(kind, body);
    }
}
