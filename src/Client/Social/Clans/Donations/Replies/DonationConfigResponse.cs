/*
 * Wraps the donation config; when config is null, ParseConfig reads the same text as a bare
 * config.
 */
namespace Brelta.Client;

public sealed class DonationConfigResponse
{
    public bool success;
    public string? error;
    public DonationConfigDto? config;
}
