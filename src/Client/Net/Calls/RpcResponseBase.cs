using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>What most replies of the server begin with.</summary>
public class RpcResponseBase : IJsonOnDeserialized
{
    public bool success;

    /// <summary>The server's reason for a refusal. Where there is no reply that can be read, the game notes for its log what went wrong.</summary>
    public string? error;

    /// <summary>What the player may read of it: the server's own words.</summary>
    public string? Refusal { get; private set; }

    public virtual void OnDeserialized() => Refusal = error;
}
