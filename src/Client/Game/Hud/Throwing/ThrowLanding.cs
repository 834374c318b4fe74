namespace Brelta.Client;

/// <summary>What becomes of a thrown thing where it lands.</summary>
public enum ThrowLanding
{
    /// <summary>It bursts and runs down.</summary>
    Splat,

    /// <summary>It springs off and falls.</summary>
    Bounce,

    /// <summary>It swells and rises.</summary>
    Float,

    Explode,
}
