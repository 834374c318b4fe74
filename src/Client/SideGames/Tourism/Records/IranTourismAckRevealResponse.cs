/*
 * Holds a reply with the destinations still to be revealed, read through a converter.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

[Spare]
public sealed class IranTourismAckRevealResponse : RpcResponseBase
{
    public string? irantourism_id;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? pending_reveal_city_ids;
}
