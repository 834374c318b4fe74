/*
 * Shows a prize notice under a trophy with turning rays, and a button that opens the notice's
 * link.
 */
namespace Brelta.Client;

/// <summary>A notice from the inbox about a tournament's prize.</summary>
public sealed class TournamentNewsPopup : Popup
{
    public readonly TextPrefab newsText = new(fontSize: 42) { Align = TextAlign.Center, Wrap = true, MaxLines = 10, MinFontSize = Look.Small };
    public readonly Button okButton = new("tournament.message_support", Tone.Blue, "speech") { Active = false };

    public TournamentNewsPopup()
    {
        var trophy = new Node
        {
            Height = 380,
            Children = [new Rays(Look.Gold) { Place = Place.Center(420, 420) }.Turning(), new Image(TournamentEntry.Logo) { Place = Place.Center(240, 240) }],
        };
        var sheet = new Sheet("tournament.your_prize", TournamentEntry.Color) { Width = 880, Children = [trophy, newsText, okButton] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public void SetNews(TournamentLeaderboardRewardNotif news)
    {
        newsText.SetText(news.message);
        // The button is hidden when the link is null or empty, which is why the handler below can
        // take it as present.
        okButton.Active = !string.IsNullOrEmpty(news.url);
        // Assigned rather than added, so a second notice replaces the link of the first.
        okButton.Pressed = () => Host.OpenUrl(news.url!);
    }
}
