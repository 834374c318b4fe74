namespace Brelta.Client;

public sealed class OfflineMatchRewardsResultDto
{
    public bool success;

    /// <summary>The server had paid the rewards before.</summary>
    public bool already_granted;

    public string? user_id;
    public int rank;
    public int level;
}
