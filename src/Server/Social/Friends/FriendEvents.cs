namespace Brelta.Server;

/// <summary>A request now waits for its answer.</summary>
public sealed record FriendRequested(string ById, string OtherId);

/// <summary>By a removal or a block.</summary>
public sealed record FriendshipEnded(string ById, string OtherId);
