namespace Brelta.Rules;

public enum TileType
{
    None,
    Street,
    Chance,
    Tax,
    Go,
    Jail,
    GoToJail,

    /// <summary>A resting place. Not a station: nobody can buy it.</summary>
    Metro,

    TrainStation,
    PublicService,
}

public static class TileTypes
{
    public static bool IsPurchasable(this TileType type) => type is TileType.Street or TileType.TrainStation or TileType.PublicService;
}
