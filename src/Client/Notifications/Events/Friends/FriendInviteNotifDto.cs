using System.Text.Json.Serialization;
using Nakama;

namespace Brelta.Client;

/// <summary>A friend request that waits in the inbox.</summary>
public sealed class FriendInviteNotifDto
{
    public string? notifId;
    public string? senderId;
    [JsonIgnore] public IApiUser? playerData;
}
