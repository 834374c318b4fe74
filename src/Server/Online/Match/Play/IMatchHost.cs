namespace Brelta.Server;

/// <summary>All that a <see cref="LiveMatch"/> needs of the world around it.</summary>
public interface IMatchHost
{
    /// <summary>It never goes back, and is no date.</summary>
    DateTimeOffset Now { get; }

    /// <param name="sender">Only for what one player says to the others.</param>
    void Send(IEnumerable<MatchSeat> receivers, long opCode, string json, MatchSeat? sender = null);

    /// <summary>Calls this when nothing of the present step could be stored, and nothing of it was sent.</summary>
    void OnRollback(Action undo);

    /// <summary>Tells the listeners of an event. The match goes on whatever becomes of them.</summary>
    void Tell(object happening);

    /// <summary>Everybody is there. Takes the entry fees and gives the players for the first message; null when one of them may not play.</summary>
    IReadOnlyList<object>? Admit();

    /// <summary>Takes the price of an extra from the person's account, and gives their record as it is then.</summary>
    /// <exception cref="Refusal">They can't pay.</exception>
    PlayerRecord Charge(MatchSeat seat, string reason, Goods cost);

    /// <summary>In coins.</summary>
    /// <exception cref="Refusal">There is no such thing.</exception>
    int PriceOfThrowingItem(int id);

    /// <summary>Books what the seat's rank brings, and gives its row of the standings.</summary>
    JsonObject Reward(MatchSeat seat);
}
