namespace Brelta.Client;

/// <summary>The cups that a clan has won this month.</summary>
public sealed class ClanCupsOfMonthResponse
{
    public bool success;
    public string? month;
    public string? clan_id;
    public int my_cups_this_month_for_clan;
    public int clan_total_cups_this_month;
    public Dictionary<string, int>? by_clan;
    public ClanTrophyCounts? trophies;

    /// <summary>Cups by the member's user id.</summary>
    public Dictionary<string, int>? contributors;
}
