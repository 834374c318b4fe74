namespace Brelta.Server;

// What the frame tells. A feature declares its own events in its own folder.

/// <summary>Before the first request: the time to set timers again and to tidy up after a stop.</summary>
public sealed record ServerStarted;

public sealed record AccountCreated(Account Account);

/// <summary>A new account's game has told its region, which happens once and before it asks for anything else.</summary>
public sealed record NewcomerArrived(Account Account);

/// <summary>The account's <c>lastOnlineTime</c> is still that of the visit before.</summary>
public sealed record LoggedIn(Account Account);

public sealed record SocketOpened(PlayerSocket Socket, bool AppearsOnline);

/// <summary>Closed or broken. It is no longer among the user's sockets.</summary>
public sealed record SocketClosed(PlayerSocket Socket);

/// <summary>After every purchase, fee, prize and gift.</summary>
public sealed record Booked(Account Account, string Reason, Goods? Cost, Goods? Reward);

public sealed record LevelReached(Account Account, int Level);

/// <summary>One person's place in an online or fake-online match has been paid, which happens once.</summary>
/// <param name="Row">The result as the player will get it; listeners add what they have granted.</param>
public sealed record MatchRewarded(Account Account, string MatchId, GameMode Mode, int Rank, int Cups, JsonObject Row)
{
    /// <summary>What the seat, or its team, had in the match's own money.</summary>
    public int MoneyLeft { get; init; }
}

/// <summary>Listeners add what is this player's own, such as the recent match.</summary>
/// <param name="Via">How this player reaches the server.</param>
public sealed record GameInfoAsked(Account Account, JsonObject Info, WebCall Via);

/// <summary>Before a notice is stored or pushed. A listener may hold it back.</summary>
public sealed record NoticeLeaving(string UserId, int Code, string? SenderId)
{
    public bool IsHeldBack { get; set; }
}
