using System.Globalization;

namespace Brelta.Client;

/// <summary>
/// Applies what the server tells everybody in a match: a handler for each kind of message, which finds the seat and hands it
/// the decision. It keeps nothing between two messages. It also builds the seats (<c>MatchStateHandler.Seats.cs</c>).
/// </summary>
public sealed partial class MatchStateHandler
{
    static NetworkGameManager Driver => ServiceLocator.Get<NetworkGameManager>();
    static GameManager? Manager => GameManager.Instance;
    static BoardManager? Board => Manager?.boardManager;

    public static Player? ResolvePlayer(IReadOnlyDictionary<string, string> state) => MatchPlayerIdentity.ResolvePlayer(state, Driver.GetGamePlayerInfos());

    /// <summary>The seat of a message that makes no sense without one.</summary>
    static Player SeatOf(IReadOnlyDictionary<string, string> state) => ResolvePlayer(state) ?? throw new FormatException("The message names no seat.");

    static int Required(IReadOnlyDictionary<string, string> state, string key) =>
        state.Int(key) ?? throw new FormatException($"The message has no number under \"{key}\".");

    /// <summary>The first of the keys that holds a number above 0, else -1.</summary>
    static int Positive(IReadOnlyDictionary<string, string> state, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (state.Int(key) is > 0 and var number)
                return number;
        }

        return -1;
    }

    static int RollSeqOf(IReadOnlyDictionary<string, string> state) => state.Int("rollSeq", "roll_seq") ?? -1;
}
