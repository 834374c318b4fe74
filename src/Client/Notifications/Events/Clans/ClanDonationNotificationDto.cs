/*
 * Holds the content of a clan's ticket request notice; both spellings of the requester's id end in
 * requesterId.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Something happened to a request for tickets in the player's clan.</summary>
public sealed class ClanDonationNotificationDto
{
    public string? type;
    public string? clanId;
    public string? requestId;
    public string? channelMessageId;
    public string? kind;
    public string? donorId;
    public string? donorName;
    public string? requesterId;
    public bool filled;
    public bool readyToCollect;

    /// <summary>
    /// Has no getter, and a null or empty value leaves requesterId as it was.
    /// </summary>
    [JsonInclude]
    string? requester_id { set => requesterId = string.IsNullOrEmpty(value) ? requesterId : value; }
}
