using Nakama;

namespace Brelta.Client;

// Other players: who they are, and whether they are here.
public partial class ServerHandler
{
    /// <summary>So many ids fit into a frame of the socket.</summary>
    const int IdsInAFrame = 100;

    /// <summary>So many usernames fit into the address of a request.</summary>
    const int NamesInAnAddress = 50;

    public sealed class FriendsCountRpcResponse : RpcResponseBase
    {
        public int count;
        public int limit;
        public bool reached;
        public string? user_id;
    }

    public readonly record struct FriendsCountResult(int Count, int Limit, bool Reached, string? UserId);

    /// <param name="limit">Below 1, the game's own limit counts.</param>
    public Task<ServerResult<FriendsCountResult>> GetFriendsCount(string? userId, int limit = 0)
    {
        var failure = new ServerResult<FriendsCountResult>(false, default);
        var asked = limit > 0 ? limit : staticData.friendLimit;
        return Guard(FailedTo + "GetFriendsCount :", async () =>
        {
            if (string.IsNullOrEmpty(userId) || await Send("get_friends_count", new { user_id = userId, limit = asked }) is not { Length: > 0 } text)
                return failure;
            var reply = Wire.Read<FriendsCountRpcResponse>(text);
            if (reply is { success: true })
                return new(true, new(reply.count, reply.limit > 0 ? reply.limit : asked, reply.reached, reply.user_id));
            Warn($"=====>Warning::::: get_friends_count failed: {reply?.error ?? "Unknown error"}");
            return failure;
        }, failure);
    }

    public Task<ServerResult<IApiUser>> GetUser(string playerID) => FindUser([playerID], usernames: null);

    public Task<ServerResult<IApiUser>> GetUserByUsername(string username) => FindUser([], [username]);

    /// <summary>Without those whom the server doesn't know, or can't tell just now.</summary>
    public async Task<List<IApiUser>> GetUsersByUsername(IEnumerable<string> usernames)
    {
        var found = await Task.WhenAll(usernames.Chunk(NamesInAnAddress).Select(some =>
            Attempt<List<IApiUser>>(FailedTo + "fetch users data :", async () => [.. (await Api.GetUsersAsync(Login, [], some)).Users])));
        return [.. found.SelectMany(page => page.Data ?? [])];
    }

    Task<ServerResult<IApiUser>> FindUser(string[] ids, string[]? usernames) => Attempt(FailedTo + "fetch user data :",
        async () => (await Api.GetUsersAsync(Login, ids, usernames)).Users.FirstOrDefault());

    public Task<ServerResult<List<IApiUser>>> GetUsers(IEnumerable<string> playerIDs) => Attempt(FailedTo + "fetch users data :",
        async () => (await Api.GetUsersAsync(Login, playerIDs)).Users.ToList() is { Count: > 0 } users ? users : null);

    public PresenceSessions Presences { get; } = new();

    /// <summary>Writes into the records who is here now. Later changes come as events of the socket.</summary>
    /// <param name="onPresenceUpdated">Hears the id, whether they are online and whether in a match.</param>
    public Task FollowUserStatusAsync(IEnumerable<PlayerInfo>? infos, Action<string, bool, bool>? onPresenceUpdated = null)
    {
        List<PlayerInfo> players = [.. infos ?? []];
        var ids = Named(players.Select(player => player.UserId));
        return WhileConnected("FollowUserStatus", async () =>
        {
            foreach (var some in ids.Chunk(IdsInAFrame))
            {
                var status = await Line.FollowUsersAsync(some);
                Presences.Followed(some, status);
                UpdatePlayerInfosByStats(status, players, onPresenceUpdated);
            }
        });
    }

    [Spare]
    public Task UnfollowUserStatusAsync(IEnumerable<string?>? userIds) => WhileConnected("UnfollowUserStatus", async () =>
    {
        foreach (var some in Named(userIds).Chunk(IdsInAFrame))
            await Line.UnfollowUsersAsync(some);
    });

    public Task SetPresenceIngameAsync() => WhileConnected("SetPresenceIngame", () => Line.UpdateStatusAsync("ingame"));

    /// <summary>False when the server may not have heard of it. Every new socket says so by itself.</summary>
    public async Task<bool> SetPresenceOnlineAsync() =>
        !IsConnected || (await Act("SetPresenceOnline failed: ", () => Line.UpdateStatusAsync("online"))).Success;

    Task WhileConnected(string operation, Func<Task> work) => IsConnected ? Act($"{operation} failed: ", work) : Task.CompletedTask;

    static List<string> Named(IEnumerable<string?>? ids) => [.. (ids ?? []).OfType<string>().Where(id => id != "")];
}
