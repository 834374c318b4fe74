namespace Brelta.Client;

/// <summary>A kind of prize from which a wheel can be put together.</summary>
public sealed class WheelDto
{
    public RewardItem item;
    public bool rare;

    /// <summary>Amounts of coins or gems, or ids of cosmetics.</summary>
    public List<int>? content;
}
