namespace Brelta.Rules;

/// <summary>One seat in the server's data of a found match.</summary>
public partial class MatchmakingData
{
    public string user_id = "";
    public string username = "";
    public string display_name = "";
    public string avatar_url = "";

    /// <summary>The server's team colour: 1 blue, 2 red.</summary>
    public int color;

    public int side;

    /// <summary>Two names for the same mark; a seat is a bot when either is set.</summary>
    public bool bot;
    public bool isBot;
}
