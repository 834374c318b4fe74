namespace Brelta.Client;

public static class PlayerPresenceSort
{
    /// <summary>Higher stands first: who is free to play, then who is in a match, then who is away.</summary>
    public static int PresencePriority(PlayerInfo? player) => player switch { { inGame: true } => 1, { online: true } => 2, _ => 0 };

    /// <summary>The order of the friends list. Equals keep their places.</summary>
    public static List<PlayerInfo> ByPresenceAndLastMessage(IEnumerable<PlayerInfo> players) =>
        [.. players.OrderByDescending(PresencePriority).ThenByDescending(player => player.lastMessageTimestamp)];
}
