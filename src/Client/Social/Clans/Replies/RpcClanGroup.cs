/*
 * Adapts a GetClanByIdGroupDto to ClanGroup by reading the record on each access, so later changes
 * to it show through. Absent fields become empty text, zero or false.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Lets a clan from the game's own call stand wherever one from the server's group lists does.</summary>
public sealed class RpcClanGroup(GetClanByIdGroupDto dto) : ClanGroup
{
    readonly GetClanByIdGroupDto dto = dto ?? throw new ArgumentNullException(nameof(dto));

    public string AvatarUrl => dto.avatar_url ?? "";
    public string CreateTime => dto.create_time ?? "";
    public string CreatorId => dto.creator_id ?? "";
    public string Description => dto.description ?? "";
    public int EdgeCount => dto.edge_count ?? 0;
    public string Id => dto.id ?? "";
    public string LangTag => dto.lang_tag ?? "";
    public int MaxCount => dto.max_count ?? 0;
    /// <summary>
    /// A JSON string gives its bare content, so the text {"a":1} is not quoted a second time; an
    /// object is serialized, and null gives {}.
    /// </summary>
    public string Metadata => dto.metadata is JsonValue value && value.TryGetValue(out string? text) ? text : dto.metadata?.ToJsonString() ?? "{}";
    public string Name => dto.name ?? "";
    public bool Open => dto.open ?? false;
    public string UpdateTime => dto.update_time ?? "";
}
