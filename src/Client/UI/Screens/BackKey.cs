namespace Brelta.Client;

/// <summary>What the back key does with an open popup.</summary>
public enum BackKey
{
    /// <summary>Closes it, the newest first.</summary>
    Closes,

    /// <summary>Leaves it like a panel, once no other popup is open, in its <see cref="BackOrder"/>.</summary>
    LeavesLast,

    /// <summary>Passes it by and closes the one below.</summary>
    PassesBy,

    /// <summary>Leaves the answer to it, before any other screen.</summary>
    AsksFirst,

    /// <summary>Does nothing at all while it is open, not even with others.</summary>
    IsDead,
}
