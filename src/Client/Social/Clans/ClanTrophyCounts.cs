namespace Brelta.Client;

/// <summary>How often a clan was first, second and third of a month.</summary>
public sealed class ClanTrophyCounts
{
    public int gold;
    public int silver;
    public int bronze;
}
