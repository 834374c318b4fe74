namespace Brelta.Client;

/// <summary>What an online match costs, in coins.</summary>
public sealed class StaticsGameEntry
{
    public int Online4Player;
    public int Online2Vs2;
}
