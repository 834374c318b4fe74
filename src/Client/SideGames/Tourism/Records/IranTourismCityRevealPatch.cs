namespace Brelta.Client;

public sealed class IranTourismCityRevealPatch
{
    public string? city_id;

    /// <summary>Below 0 when the server doesn't say.</summary>
    public int revealed_stamps = -1;
}
