namespace Brelta.Server;

/// <summary>How far the seat on turn has come.</summary>
public sealed class MatchTurn(MatchSeat seat)
{
    public MatchSeat Seat => seat;

    /// <summary>The latest move, by die or by card.</summary>
    public PawnMove? Move { get; set; }

    /// <summary>Tiles change hands at any time, also while a pawn is on its way to one.</summary>
    public bool SetOffTowardsRent { get; set; }

    /// <summary>It came to a free tile and had not the money for it.</summary>
    public bool LacksPrice { get; set; }

    /// <summary>0 until it is rolled.</summary>
    public int UtilityDie { get; set; }

    /// <summary>The time for a choice ran out, so the server plays the rest.</summary>
    public bool IsMissed { get; set; }

    /// <summary>The server rolled the die of the move. Where it plays the seat for good, it also buys like a bot.</summary>
    public bool WasRolledByServer { get; set; }

    public bool IsPlayedByServer => IsMissed || seat.IsPlayedByServer;
}
