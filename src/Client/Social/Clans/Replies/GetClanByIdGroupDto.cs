using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>A clan as the game's own call writes it. <see cref="RpcClanGroup"/> makes it look like any other.</summary>
public sealed class GetClanByIdGroupDto
{
    public string? id;
    public string? creator_id;
    public string? name;
    public string? description;
    public string? avatar_url;
    public string? lang_tag;

    /// <summary>An object, or a text that holds one.</summary>
    public JsonNode? metadata;

    public bool? open;
    public int? max_count;
    public int? edge_count;
    public string? create_time;
    public string? update_time;
}
