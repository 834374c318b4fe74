using System.Text.Json.Serialization;

namespace Brelta.Rules;

/// <summary>One seat in the server's data of a found match.</summary>
public partial class MatchmakingData
{
    [JsonPropertyOrder(-1)] public string user_id = "";
    [JsonPropertyOrder(-1)] public string username = "";
    [JsonPropertyOrder(-1)] public string display_name = "";
    [JsonPropertyOrder(-1)] public string avatar_url = "";

    /// <summary>The server's team colour: 1 blue, 2 red.</summary>
    public int color;

    public int side;

    /// <summary>Two names for the same mark; a seat is a bot when either is set.</summary>
    public bool bot;
    public bool isBot;
}
