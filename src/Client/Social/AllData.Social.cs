namespace Brelta.Client;

// The people around the player.
public sealed partial class AllData
{
    /// <summary>The name of the player's clan; none without one.</summary>
    public string? GetCurrentGroup => thisPlayer?.clan_name is { Length: > 0 } name ? name : null;

    /// <summary>Nothing is known without a server, and so nobody is offered as a new friend.</summary>
    public Task<FriendStatus?> GetFriendStatusOfUser(string userId) => Task.FromResult((FriendStatus?)null);

    public Task<(bool Success, string Error)> RequestFriend(PlayerInfo player, string userId) => Task.FromResult((false, "FRIEND_SERVICE_NOT_AVAILABLE"));
}
