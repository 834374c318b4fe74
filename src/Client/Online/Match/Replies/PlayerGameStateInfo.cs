namespace Brelta.Client;

[Spare]
public sealed class PlayerGameStateInfo
{
    /// <summary>The user ids in the order of their turns.</summary>
    public List<string>? order;

    /// <summary>By user id: 1 in the match, 0 on the way back.</summary>
    public Dictionary<string, int>? states;
}
