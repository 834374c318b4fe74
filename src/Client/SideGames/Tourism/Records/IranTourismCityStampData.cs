namespace Brelta.Client;

/// <summary>One destination in the passport.</summary>
public sealed class IranTourismCityStampData
{
    /// <summary>How many stamps a destination takes that the server doesn't list.</summary>
    public const int UsualStamps = 3;

    public string? city_id;
    public string? city_title, city_title_fa, city_title_en;

    /// <summary>The number of its tile on the board.</summary>
    public string? city_tile_id;

    public int required_stamps, revealed_stamps, pending_tickets;
    public bool city_achieved;
    public bool? is_playable;

    public string LocalizedCityTitle => BoardPlaceNames.Pick(city_title_fa, city_title_en, city_title, city_tile_id);

    public int Slots => Math.Max(1, required_stamps);

    public int Placed => Math.Clamp(revealed_stamps, 0, Slots);

    public bool IsFull => Placed == Slots;

    /// <summary>A count below 0 was not sent, and changes nothing.</summary>
    public void TakeCounts(int revealed, int pending = -1)
    {
        revealed_stamps = revealed < 0 ? revealed_stamps : revealed;
        pending_tickets = pending < 0 ? pending_tickets : pending;
    }

    public void Take(IranTourismMatchLandReportResponse report)
    {
        TakeCounts(report.RevealedTicketsAfter);
        city_title = Told(report.city_title) ?? city_title;
        city_title_fa = Told(report.city_title_fa) ?? city_title_fa;
        city_title_en = Told(report.city_title_en) ?? city_title_en;

        static string? Told(string? title) => title == "" ? null : title;
    }
}
