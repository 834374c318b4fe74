namespace Brelta.Rules;

/// <summary>One seat in the server's data of a found match.</summary>
public sealed partial class MatchmakingData
{
    public string user_id = "";

    /// <summary>The server's team colour: 1 blue, 2 red.</summary>
    public int color;

    public int side;
}
