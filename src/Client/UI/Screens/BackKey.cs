namespace Brelta.Client;

/// <summary>What the back key does with a popup that lies in front.</summary>
public enum BackKey
{
    /// <summary>Closes it, as its cross does.</summary>
    Closes,

    /// <summary>Leaves it open and asks whether to leave: nothing closes it, or its cross decides something.</summary>
    PassesBy,

    /// <summary>Does nothing at all while it is open, not even with others.</summary>
    IsDead,
}
