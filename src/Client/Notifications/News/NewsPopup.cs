/*
 * Shows a list of news in one popup, stepping through it with an index. Setting the news starts at
 * the first item; the OK button opens the item's address if it has one, marks the item as read and
 * shows the next, or closes after the last. The picture is loaded while the popup's arrival is
 * pending, and text and buttons are already filled in by then.
 */
namespace Brelta.Client;

/// <summary>The news, one item after the other. Each comes with its picture, unless that is long in coming.</summary>
public sealed class NewsPopup : Popup
{
    const double MaxSecondsWithoutPicture = 3;

    public readonly Image newsImage = new() { Height = 462, Fit = Fit.Cover, Radius = Look.CardRadius };
    public readonly TextPrefab newsText = new(fontSize: 40) { Align = TextAlign.Center };
    public readonly Button okButton = new("home.ok", Tone.Green);

    readonly Node cross;
    readonly AllData allData = ServiceLocator.Get<AllData>();
    List<Message> newsMessages = [];
    int currentMessage;

    public NewsPopup()
    {
        cantBeOpenWithOthers = true;
        var sheet = new Sheet("notif.news", Look.Teal, "newspaper") { Width = 900, Children = [newsImage, new LongText(newsText) { MaxHeight = 560 }, okButton] };
        closeButton = cross = sheet.AddCloseButton();
        okButton.Pressed = MarkReadAndMoveOn;
        Body = sheet;
    }

    /// <summary>
    /// Follows the index, so its meaning changes as soon as currentMessage does. It throws while
    /// the list is empty.
    /// </summary>
    Message Shown => newsMessages[currentMessage];

    /// <param name="messages">At least one.</param>
    public void SetNews(List<Message> messages)
    {
        newsMessages = messages;
        currentMessage = 0;
        ShowNews();
    }

    void ShowNews()
    {
        var item = Shown;
        // Hides the picture of the item before, which would otherwise stand beside the new text
        // until the next one is loaded.
        newsImage.Active = false;
        newsText.SetPlayerText(item.LocalizedText);
        okButton.Label.SetPlayerText(item.LocalizedOkButtonText is { Length: > 0 } caption ? caption : LocalizationManager.Get("home.ok"));
        // Nobody has to open an address to get on.
        cross.Active = !string.IsNullOrEmpty(item.redirectToAddress);
        // Without an address the cross is hidden, so the OK button has to serve as the close
        // button.
        closeButton = cross.Active ? cross : okButton;
        SetActivePopup(true);
        ArriveWith(async () =>
        {
            var picture = await Await(DownloadSpriteAsync(item.LocalizedImageUrl));
            // The player may have moved on during the download. A late picture must not appear
            // with another item's text.
            if (item != Shown || picture is null)
                return;
            newsImage.Picture = picture;
            newsImage.Active = true;
        }, MaxSecondsWithoutPicture);
    }

    public void SetActivePopup(bool active)
    {
        if (active)
            frame!.Arrive();
        else
            frame!.HoldBack();
    }

    static async Task<Picture?> DownloadSpriteAsync(string? url)
    {
        // An item without a picture is normal and gives null without a warning; only a failed load
        // is logged.
        if (string.IsNullOrWhiteSpace(url))
            return null;
        var picture = await Host.WebPictures.Load(url);
        if (picture is null)
            Log.Warning(nameof(NewsPopup), $"image download failed: no picture url={url}");
        return picture;
    }

    void MarkReadAndMoveOn()
    {
        if (!string.IsNullOrEmpty(Shown.redirectToAddress))
            Host.OpenUrl(Shown.redirectToAddress);
        // Has to come before the index moves on, or the next item would be marked in place of this
        // one.
        allData.SetNewsToRead(Shown.id);
        if (currentMessage == newsMessages.Count - 1)
        {
            ClosePopup();
            return;
        }

        LeaveTrace();
        currentMessage++;
        ShowNews();
    }

    /// <summary>However it is closed, what the player has seen doesn't pop up again. It may still have waited for its turn.</summary>
    public override void OnClose()
    {
        base.OnClose();
        // The count guards Shown against an empty list. A button that isn't active in the tree
        // means that the item was not on view, so it stays unread.
        if (newsMessages.Count > 0 && okButton.ActiveInTree)
            allData.SetNewsToRead(Shown.id);
    }
}
