namespace Brelta.Server;

/// <summary>The match's own money of a seat or a team. It has nothing to do with the coins of an account.</summary>
public sealed class MatchWallet(int money)
{
    public int Money { get; set; } = money;
}
