/*
 * Hands the server's replies on as raw text, all through DonationCall. Success therefore means
 * only that sending did not throw: the data may still be null, or hold a refusal.
 */
namespace Brelta.Client;

// Tickets that the members of a clan ask of each other. A refusal stands in the reply, which the caller reads.
public partial class ServerHandler
{
    /// <summary>
    /// Send turns the null payload into an empty object.
    /// </summary>
    public Task<ServerResult<string>> GetDonationConfig() => DonationCall("get_donation_config", null);

    public Task<ServerResult<string>> GetDonationHub(string? clanId) => DonationCall("donation_get_hub", new { clanId });

    public Task<ServerResult<string>> CreateDonationRequest(DonationCreateRequestPayload body) => DonationCall("donation_create_request", body);

    public Task<ServerResult<string>> DonateToRequest(DonationDonatePayload body) => DonationCall("donation_donate", body);

    public Task<ServerResult<string>> CollectDonation(DonationCollectPayload body) => DonationCall("donation_collect", body);

    public Task<ServerResult<string>> CancelDonationRequest(DonationCancelPayload body) => DonationCall("donation_cancel_request", body);

    public Task<ServerResult<string>> GetClanDonationStats(string? clanId) => DonationCall("donation_get_clan_stats", new { clanId });

    /// <summary>
    /// The RPC's id also begins the log line, as in "donation_donate failed: ". The explicit null
    /// replaces Raw's default of an empty text, so a failed call has no data.
    /// </summary>
    Task<ServerResult<string>> DonationCall(string id, object? payload) => Raw(id, payload, $"{id} failed: ", failure: null);
}
