namespace Brelta.Client;

/// <summary>One destination in the passport.</summary>
public sealed class IranTourismCityStampData
{
    public string? city_id;
    public string? city_title, city_title_fa, city_title_en;

    /// <summary>The number of its tile on the board.</summary>
    public string? city_tile_id;

    public int required_stamps, revealed_stamps, pending_tickets;
    public bool city_achieved;
    public bool? is_playable;

    public string LocalizedCityTitle => BoardPlaceNames.Pick(city_title_fa, city_title_en, city_title, city_tile_id);
}
