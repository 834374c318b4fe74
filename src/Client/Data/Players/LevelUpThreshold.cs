namespace Brelta.Client;

/// <summary>The server's word on the experience that leads to the next level.</summary>
[Spare]
public sealed class LevelUpThreshold
{
    public int threshold;
}
