/*
 * Writes the log line of a received match message and shortens ids and payloads for it. LogReceive
 * first asks IsAlwaysLogged, then builds the line from the opcode's name, the shortened ids, the
 * connection flags and a tail that depends on the opcode.
 */
namespace Brelta.Client;

/// <summary>One log line for each received message that tells how a match went.</summary>
public static class MatchOpcodeDebugLog
{
    public const string Tag = "MatchOpcode";
    const int ShortIdLength = 8;

    /// <summary>
    /// An opcode added to the tile ownership group below is logged as well, without being listed
    /// here.
    /// </summary>
    public static bool IsAlwaysLogged(long opCode) => IsTileOwnershipTraceOpcode(opCode) || opCode is OpCodes.GameInitialization
        or OpCodes.GameOver or OpCodes.BackToBeingOnline or OpCodes.ReconnectAnswer or OpCodes.BackToGameConnected
        or OpCodes.PlayerGotDisconnected or OpCodes.PlayerLeft or OpCodes.MatchBrokeRequest or OpCodes.MatchBrokeResult
        or OpCodes.MinigameMatchFeedback or OpCodes.MatchStateSync;

    public static bool IsTileOwnershipTraceOpcode(long opCode) =>
        opCode is OpCodes.StartTurn or OpCodes.BuyTile or OpCodes.TradeTile or OpCodes.CancleOffer or OpCodes.OfferBuyTile or OpCodes.PassBuyTile;

    [Spare]
    public static bool IsMovementTraceOpcode(long opCode) => IsTileOwnershipTraceOpcode(opCode);

    public static void LogReceive(long opCode, string? payload, string? matchId, bool localDisconnected, bool reconnecting, string? senderUserId = null)
    {
        if (!IsAlwaysLogged(opCode))
            return;
        var sender = string.IsNullOrEmpty(senderUserId) ? "" : $" from={ShortUserId(senderUserId)}";
        // Only these opcodes print their payload, cut to keep the line short; an empty one shows
        // as <empty>. To print another's payload, give it a case here and let IsAlwaysLogged pass
        // it.
        var tail = opCode switch
        {
            OpCodes.GameInitialization => $" payload={Truncate(payload, 240)}",
            OpCodes.BackToBeingOnline or OpCodes.PlayerGotDisconnected or OpCodes.MatchBrokeRequest or OpCodes.MatchBrokeResult =>
                $" payload={Truncate(payload, 200)}",
            OpCodes.PlayerLeft => " (intentional leave opcode)",
            _ => opCode == OpCodes.GameOver || IsTileOwnershipTraceOpcode(opCode) ? " " : "",
        };
        Log.Info(Tag, $"RECV {OpCodes.GetOpcodeName(opCode)} ({opCode}) match={ShortMatchId(matchId)} disc={localDisconnected} rejoin={reconnecting}{sender}{tail}");
    }

    public static string ShortMatchId(string? id) => string.IsNullOrEmpty(id) ? "?" : Truncate(id, ShortIdLength);

    public static string ShortUserId(string? id) => ShortMatchId(id);

    /// <summary>
    /// The ellipsis comes on top of the limit: ten characters cut at 8 give nine. A text of exactly
    /// 8 stays whole.
    /// </summary>
    public static string Truncate(string? text, int limit) =>
        string.IsNullOrEmpty(text) ? "<empty>"
        : text.Length > limit ? text[..limit] + "…"
        : text;
}
