namespace Brelta.Rules;

/// <summary>
/// What a team gets out of its tiles at once when it lacks money for a payment. Whoever hasn't raised it by the moment in which it is
/// taken has this done for them, so nobody goes broke who could still pay.
/// </summary>
public static class LastResort
{
    /// <summary>What all buildings bring, and the highest loan. Nobody has to take an offer, so those don't count.</summary>
    /// <param name="tiles">The team's, in the order of the board.</param>
    public static int Worth(IReadOnlyCollection<TileFigures> tiles, bool mayBorrow) =>
        tiles.Sum(tile => tile.BuildingsSellPrice) + (mayBorrow ? tiles.Select(tile => tile.loanPrincipal).DefaultIfEmpty().Max() : 0);

    /// <summary>Sells one building after another, colour by colour, and borrows if these aren't enough. Where even that is too little, nothing happens.</summary>
    /// <param name="missing">How much is missing now.</param>
    public static void Raise<T>(IReadOnlyCollection<T> tiles, bool mayBorrow, Func<int> missing, Action<T> sellBuilding, Action<T> borrow) where T : TileFigures
    {
        if (missing() > Worth(tiles, mayBorrow))
            return;
        foreach (var group in tiles.Where(tile => tile.HasAnyDevelopment).GroupBy(tile => tile.tileColor))
        {
            while (missing() > 0 && BuildOrder.NextSale(group) is { } built)
                sellBuilding(built);
        }

        if (missing() > 0)
            borrow(tiles.MaxBy(tile => tile.loanPrincipal)!);
    }
}
