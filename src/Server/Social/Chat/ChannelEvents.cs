namespace Brelta.Server;

// A kind of channel gets its rules by listening to these two. DirectChats shows how.

/// <summary>Before every join, write and page of history. Nobody gets in unless a listener says so.</summary>
public sealed record ChannelEntering(ChatChannel Channel, string UserId)
{
    public bool IsAllowed { get; set; }
}

/// <summary>Before a player's message is stored, once it has passed what holds in every chat. A listener refuses it with an <see cref="ApiError"/>.</summary>
/// <param name="Replaced">The writer's own message that it changes, if any.</param>
public sealed record ChannelWriting(ChatChannel Channel, Account Writer, ChatContent Content, ChannelMessage? Replaced);
