namespace Brelta.Client;

/// <summary>What a payment or receipt is about, beside its amount.</summary>
public readonly record struct EconomyOptions
{
    /// <summary>The seat on the other side; null for the bank.</summary>
    public Player? Peer { get; init; }

    public Tile? Tile { get; init; }

    /// <summary>What the event log names, when it is not the tile.</summary>
    public string? City { get; init; }

    /// <summary>Under which the seat's ledger knows it. It is then shown only once.</summary>
    public string? DedupeKey { get; init; }

    /// <summary>False where the server's figures set the wallets, and the money is only seen to fly.</summary>
    public bool MutateWallet { get => !field; init => field = !value; }

    public bool SuppressLog { get; init; }
}
