/*
 * Holds the reply to a landing and settles fields that overlap, so that callers need not know
 * which of two the server filled in.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>What came of landing on a destination in a match.</summary>
public sealed class IranTourismMatchLandReportResponse : IranTourismCityResponse
{
    public bool stamp_granted, ticket_granted;
    public string? granted_city_id;
    public int city_revealed_after = -1, revealed_tickets = -1;
    public string? reason;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_city_ids;

    public string? iranTourismAuthoritativeMatchId;
    public string? iranTourismGrantGameId;

    public bool TicketGranted => ticket_granted || stamp_granted;

    public string? GrantedCityId => string.IsNullOrEmpty(city_id) ? granted_city_id : city_id;

    /// <summary>
    /// Stays -1 if neither was sent, which IranTourismCityStampData.TakeCounts takes as no change.
    /// </summary>
    public int RevealedTicketsAfter => revealed_tickets >= 0 ? revealed_tickets : city_revealed_after;
}
