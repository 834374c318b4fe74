namespace Brelta.Client;

/// <summary>One ticket: in the wallet, or in its place on a page, where a gap waits for it.</summary>
public sealed class IranTourismTicketSlotView(IranTourismCityStampData? city) : Image
{
    public bool IsTaken { get; private set; }

    public void SetTaken(bool taken)
    {
        IsTaken = taken;
        Picture = taken ? IranTourismStampSpriteLibrary.GetStampSprite(city) ?? Host.Content.Picture("ticket") : IranTourismStampSpriteLibrary.EmptySlot;
    }
}
