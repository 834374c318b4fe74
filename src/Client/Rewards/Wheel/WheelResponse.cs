namespace Brelta.Client;

public sealed class WheelResponse
{
    /// <summary>The slices in their order. Without any, the game puts a wheel together from the two lists of items.</summary>
    public List<RewardDto>? wheelSlots = [];

    public List<WheelDto>? typicalItems = [];
    public List<WheelDto>? specialItems = [];
    public List<WheelCanonicalSlotEntry>? canonicalSlots;
    public int canonicalSlotCount;
}
