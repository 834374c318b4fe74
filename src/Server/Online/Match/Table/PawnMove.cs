namespace Brelta.Server;

/// <summary>A way that a pawn is to walk.</summary>
/// <param name="CardId">Of the card that waits at its end, if one does.</param>
public sealed record PawnMove(int From, int Steps, MatchTile To, bool IsByCard, int? CardId)
{
    /// <summary>Whether the way leads over Go, or ends there.</summary>
    public bool PassesGo => To.id < From;

    /// <summary>The rent that was named to the visitor last, and the most that is taken. Null while none was due.</summary>
    public int? NamedRent { get; set; }

    public ChanceCardData? Card => CardId is { } id ? DeckData.Shipped.Cards[id] : null;
}
