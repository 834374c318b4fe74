namespace Brelta.Client;

/// <summary>One line of a reward: what it is, and how many of it or which one.</summary>
public sealed partial class RewardDto
{
    public RewardItem item;
    public int content;
}
