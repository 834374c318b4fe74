namespace Brelta.Client;

/// <summary>The bank on the board, with the places where bills go.</summary>
public sealed class Bank : Image
{
    const float Side = 132;

    /// <summary>From the upper edge of the field inside the tiles.</summary>
    internal const float Top = 134;

    public Bank() : base("bank")
    {
        Place = Place.TopCenter(Side, Side, y: Top);
        StackSpot = Add(new Node { Place = Place.Anchored(0.5f, 1, 0, 0, y: -20) });
        BankSlot = Add(new Node { Place = Place.Anchored(0.5f, 0.6f, 0, 0) });
    }

    /// <summary>Before its door, where paid bills pile up.</summary>
    public Node StackSpot { get; }

    /// <summary>The bank's door, where the bills vanish.</summary>
    public Node BankSlot { get; }
}
