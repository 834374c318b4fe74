namespace Brelta.Client;

/// <summary>A reply about one destination. A number is below 0 where the server doesn't say.</summary>
public abstract class IranTourismCityResponse : RpcResponseBase
{
    public string? irantourism_id;
    public string? city_id;
    public string? city_title, city_title_fa, city_title_en;
    public string? city_tile_id;
    public int required_tickets = -1;
    public int total_revealed_stamps = -1;
    public List<IranTourismCityRevealPatch>? city_stamps;

    public string LocalizedCityTitle => BoardPlaceNames.Pick(city_title_fa, city_title_en, city_title, city_tile_id);
}
