/*
 * Pairs a success flag with a nullable clan record that RpcClanGroup can wrap.
 */
namespace Brelta.Client;

public sealed class GetClanByIdResponse
{
    public bool success;
    public string? error;
    public GetClanByIdGroupDto? group;
}
