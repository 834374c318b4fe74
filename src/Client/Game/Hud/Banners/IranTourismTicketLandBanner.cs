using System.Numerics;

namespace Brelta.Client;

/// <summary>Says that the landing has won a travel ticket, and leaves by itself.</summary>
public sealed class IranTourismTicketLandBanner : SlidingBanner
{
    const double MinVisibleSeconds = 0.5;
    const string ticketGrantedSoundKey = "QuestProgress";

    Timer? hideDelayTween;

    public double visibleSeconds = 3;

    public IranTourismTicketLandBanner() : base("ticket", Tone.White) => Icon.Width = 126;

    public void ShowForStamp(IranTourismCityStampData stamp, string? message) => ShowWithTicketSprite(IranTourismStampSpriteLibrary.GetBannerSprite(stamp), message);

    /// <summary>Shows the banner for a destination whose picture is known already.</summary>
    public void ShowWithTicketSprite(Picture? ticketSprite, string? message) => Show(ticketSprite, message);

    /// <param name="ticketSprite">The stamp of the destination, if it is known.</param>
    /// <param name="message">Empty for the usual one.</param>
    public void Show(Picture? ticketSprite, string? message)
    {
        hideDelayTween?.Cancel();
        Icon.Picture = ticketSprite ?? Host.Content.Picture("ticket");
        if (string.IsNullOrEmpty(message))
            messageText.SetLocalizedText("travel.you_got_it");
        else
            messageText.SetText(message);
        Offset = new Vector2(0, -hideY);
        AudioManager.Play(ticketGrantedSoundKey);
        SlideIn();
        hideDelayTween = After(Math.Max(visibleSeconds, MinVisibleSeconds), Hide, ClockKind.Real);
    }
}
