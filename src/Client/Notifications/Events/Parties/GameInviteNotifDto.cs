using System.Text.Json.Serialization;
using Nakama;

namespace Brelta.Client;

/// <summary>A friend invites the player into a party.</summary>
public sealed class GameInviteNotifDto
{
    public string? notifId;
    public string? senderId;
    public string? partyId;
    public GameMode gameMode = GameMode.Online4Player;

    /// <summary>Known only for invitations that were found in the inbox.</summary>
    [JsonIgnore] public IApiUser? playerData;
}
