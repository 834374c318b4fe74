namespace Brelta.Client;

/// <summary>The answer to a bankruptcy in its usual form. The table reads the text itself, since it comes in others too.</summary>
[Spare]
public sealed class MatchBrokeResultDto
{
    public bool success;
    public bool already_granted;

    [Alias("userId")]
    public string? user_id;

    public int rank;
    public int level;
    public GameRewardsWire? rewards;
    public string? error;

    [Alias("request_id")]
    public string? requestId;
}
