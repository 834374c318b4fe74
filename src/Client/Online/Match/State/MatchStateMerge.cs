namespace Brelta.Client;

/// <summary>How far a state that the server sent is taken at its word. Without any of these, it only corrects what it names.</summary>
[Flags]
public enum MatchStateMerge
{
    None = 0,

    /// <summary>The board is laid anew.</summary>
    FullBoardResync = 1,

    /// <summary>Owners are put right too, although the server tells of every purchase as it happens.</summary>
    ForceSnapshotTileSync = 2,

    /// <summary>The own seat starts afresh, unless the server still plays it.</summary>
    ExitLocalAutoMode = 4,

    /// <summary>Tiles are left alone, unless their sync is forced.</summary>
    SkipBoardWideOwnerRefresh = 8,

    /// <summary>The state is the snapshot for a player who comes back.</summary>
    ReconnectSnapshot = 16,

    ApplyPawnPosition = 32,
    SkipDevelopmentFromPartialSync = 64,

    /// <summary>Pawns are put on the server's tile even when they stand still.</summary>
    ForceIdlePawnReconcile = 128,
}
