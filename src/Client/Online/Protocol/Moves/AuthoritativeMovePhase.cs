namespace Brelta.Client;

/// <summary>How far a move has come, in order.</summary>
public enum AuthoritativeMovePhase
{
    Idle = 0,

    /// <summary>It is known where the move ends; the pawn still stands.</summary>
    Armed = 1,
    Walking = 2,
    Landed = 3,

    /// <summary>The landing's money has been shown.</summary>
    EconomyCommitted = 4,
}
