/*
 * FrameArt.DrawStyle draws these; Rays is its fallback.
 */
namespace Brelta.Client;

public enum FrameStyle { Band, Twin, Beads, Rope, Cog, Petals, Scallops, Buoy, Hexagon, Chain, Leaves, Whirl, Hearts, Rays, Stars, Octagram }
