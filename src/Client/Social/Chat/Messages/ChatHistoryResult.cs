using Nakama;

namespace Brelta.Client;

/// <summary>One page of a chat's history.</summary>
/// <param name="Cursor">Where the next older page begins; null at the chat's beginning.</param>
public sealed record ChatHistoryResult(string? Cursor, List<IApiChannelMessage> MessagesList);
