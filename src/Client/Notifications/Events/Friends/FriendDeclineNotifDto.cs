/*
 * Carries a declined friend request, either filled from JSON through the parameterless constructor
 * or built in code.
 */
using System.Text.Json.Serialization;
using Nakama;

namespace Brelta.Client;

/// <summary>Somebody declined the player's friend request.</summary>
public sealed class FriendDeclineNotifDto
{
    public string? senderId;
    public string? playerName;
    public string? notifId;
    /// <summary>
    /// Skipped in both directions by the JSON reader and writer, so only code can set it.
    /// </summary>
    [JsonIgnore] public IApiUser? playerData;

    public FriendDeclineNotifDto() { }

    public FriendDeclineNotifDto(string? senderId, string? notifId) => (this.senderId, this.notifId) = (senderId, notifId);

    public FriendDeclineNotifDto(string? senderId, string? playerName, string? notifId, IApiUser? playerData) : this(senderId, notifId) =>
        (this.playerName, this.playerData) = (playerName, playerData);
}
