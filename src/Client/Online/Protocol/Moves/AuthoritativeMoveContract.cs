/*
 * Translates a move's number and kind between messages and the client, and settles which number
 * identifies a walk. AuthoritativeLandingPlan reads both through the parsers here, and
 * AuthoritativeMoveSession calls ResolveWalkIdentity whenever it arms or begins a move, to
 * recognise a repeated walk later.
 */
namespace Brelta.Client;

/// <summary>How a move is named in messages.</summary>
public static class AuthoritativeMoveContract
{
    public const string MoveSeqKey = "moveSeq";
    public const string MoveSeqSnakeKey = "move_seq";
    public const string MoveKindKey = "moveKind";
    public const string MoveKindSnakeKey = "move_kind";
    [Spare]
    public const string FromTileIdKey = "fromTileId";
    [Spare]
    public const string FromTileIdSnakeKey = "from_tile_id";

    /// <summary>
    /// The first match wins, so a text with both auto and dice is TurnCompleteAuto. Each word that
    /// MoveKindWire writes must stay readable here: turnComplete is caught by turn.
    /// </summary>
    public static AuthoritativeMoveKind ParseMoveKind(IReadOnlyDictionary<string, string>? state) => state.Text(MoveKindKey, MoveKindSnakeKey) switch
    {
        var kind when kind.Mentions("chance") => AuthoritativeMoveKind.Chance,
        var kind when kind.Mentions("jail") => AuthoritativeMoveKind.JailPath,
        var kind when kind.Mentions("turn") || kind.Mentions("auto") => AuthoritativeMoveKind.TurnCompleteAuto,
        var kind when kind.Mentions("dice") => AuthoritativeMoveKind.Dice,
        _ => AuthoritativeMoveKind.None,
    };

    public static int ParseMoveSeq(IReadOnlyDictionary<string, string>? state) => state.Int(MoveSeqKey, MoveSeqSnakeKey) ?? -1;

    [Spare]
    public static int ParseFromTileId(IReadOnlyDictionary<string, string>? state) => state.Int(FromTileIdKey, FromTileIdSnakeKey) ?? -1;

    public static string? MoveKindWire(AuthoritativeMoveKind kind) => kind switch
    {
        AuthoritativeMoveKind.Dice => "dice",
        AuthoritativeMoveKind.Chance => "chance",
        AuthoritativeMoveKind.JailPath => "jail",
        AuthoritativeMoveKind.TurnCompleteAuto => "turnComplete",
        _ => null,
    };

    /// <summary>The server's number for a walk, else that of its roll. A card's walk shares the roll, so it needs another.</summary>
    public static int ResolveWalkIdentity(int moveSeq, int rollSeq, AuthoritativeMoveKind kind, int localFallbackMoveSeq)
    {
        if (moveSeq >= 0)
            return moveSeq;
        // The complement keeps a card's walk apart from its roll: roll 7 without a local number
        // gives -8, while local number 3 gives 3. With neither known the result is the negative
        // fallback.
        if (kind == AuthoritativeMoveKind.Chance)
            return localFallbackMoveSeq >= 0 || rollSeq < 0 ? localFallbackMoveSeq : ~rollSeq;
        // For other walks the roll goes before the local number: roll 7 and local 2 give 7.
        return rollSeq >= 0 ? rollSeq : localFallbackMoveSeq;
    }
}
