namespace Brelta.Client;

/// <summary>What is woven into a die, a banner, a board or a coat of arms.</summary>
public enum Motif
{
    Plain, Stripes, Diagonal, Plaid, Checks, Bricks, Dots, Bubbles, Rings, Rays,
    Waves, Zigzag, Scales, Triangles, Diamonds, Honeycomb, Stars, Hearts, Flowers, Paisley,
}
