namespace Brelta.Client;

/// <summary>What becomes of a thrown thing where it lands.</summary>
public enum ThrowLanding
{
    /// <summary>The thrown thing bursts and runs down, like a tomato.</summary>
    Splat,

    /// <summary>The thrown thing springs off and falls.</summary>
    Bounce,

    /// <summary>The thrown thing swells and rises.</summary>
    Float,

    Explode,
}
