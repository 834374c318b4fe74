namespace Brelta.Client;

/// <summary>A small shape: the pip of a die, the bead of a frame, what a pattern repeats.</summary>
public enum Ornament { Round, Ring, Square, Diamond, Triangle, Hexagon, Star, Octagram, Sparkle, Heart, Drop, Flower, Leaf, Paisley }
