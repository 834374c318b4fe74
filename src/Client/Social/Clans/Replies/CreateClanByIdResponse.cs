/*
 * Carries a success flag beside nullable error, metadata and group id.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

public sealed class CreateClanByIdResponse
{
    public bool success;
    public string? error;
    public JsonNode? metadata;
    public string? groupId;
}
