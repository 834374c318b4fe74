namespace Brelta.Server;

/// <summary>A player's part in the last round that they joined. Each game derives its own, with a <see cref="StoredAsAttribute"/>.</summary>
public abstract class SideGameProgress
{
    public string round = "";

    /// <summary>By the milestones' keys.</summary>
    public Dictionary<string, bool> claimed = [];
    public Dictionary<string, Goods> collected = [];
}
