/*
 * Holds the reply to revealing a ticket; counts left at -1 were not sent.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

public sealed class IranTourismRevealCityTicketResponse : IranTourismCityResponse
{
    public int pending_tickets = -1, revealed_stamps = -1, total_pending_tickets = -1;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_city_ids;
}
