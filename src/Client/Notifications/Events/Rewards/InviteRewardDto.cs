/*
 * Holds who used the invite code, how many were invited and the reward; playerData stays out of
 * the JSON.
 */
using System.Text.Json.Serialization;
using Nakama;

namespace Brelta.Client;

/// <summary>Somebody entered the player's invite code.</summary>
public sealed class InviteRewardDto
{
    public string? NotifId;
    public int numberOfPlayersInvited;
    public string? recieverName;
    public string? recieverID;
    public RewardAndCosts? reward;
    [JsonIgnore] public IApiUser? playerData;
}
