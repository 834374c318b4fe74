namespace Brelta.Client;

public sealed class DonationCreateRequestPayload
{
    public string? clanId;
    public string? type;

    /// <summary>New for every action, so that the server can tell a repetition.</summary>
    public string? clientActionId;
}
