namespace Brelta.Client;

/// <summary>Which of the day's free gifts the player has taken.</summary>
public sealed class AllDailyGiftsUpdateData
{
    /// <summary>The gems for an ad.</summary>
    public bool adUpdatedToday;

    public bool wheelUpdatedToday;

    /// <summary>The coins for an ad.</summary>
    public bool freeGiftUpdatedToday;

    public void MarkTaken(FreeGiftType type)
    {
        wheelUpdatedToday |= type == FreeGiftType.Wheel;
        freeGiftUpdatedToday |= type == FreeGiftType.Coin_Ad;
        adUpdatedToday |= type == FreeGiftType.Gem_Ad;
    }
}
