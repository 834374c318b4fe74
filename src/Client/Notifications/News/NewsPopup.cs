namespace Brelta.Client;

/// <summary>The news, one item after the other. Each waits for its picture.</summary>
public sealed class NewsPopup : Popup
{
    public readonly Image newsImage = new() { Height = 462, Fit = Fit.Cover, Radius = Look.CardRadius };
    public readonly TextPrefab newsText = new(fontSize: 40) { Align = TextAlign.Center };
    public readonly Button okButton = new("home.ok", Tone.Green);

    readonly Node cross;
    readonly AllData allData = ServiceLocator.Get<AllData>();
    List<Message> newsMessages = [];
    int currentMessage;

    /// <summary>The item that the player sees, also while the picture of the next is on its way.</summary>
    Message? seen;

    public NewsPopup()
    {
        cantBeOpenWithOthers = true;
        var sheet = new Sheet("notif.news", Look.Teal, "newspaper") { Width = 900, Active = false, Children = [newsImage, new LongText(newsText) { MaxHeight = 560 }, okButton] };
        closeButton = cross = sheet.AddCloseButton();
        okButton.PressedAsync = MarkReadAndMoveOn;
        Body = sheet;
    }

    Message Shown => newsMessages[currentMessage];

    /// <param name="messages">At least one.</param>
    public void SetNews(List<Message> messages)
    {
        newsMessages = messages;
        currentMessage = 0;
        Run(ShowNews);
    }

    async Task ShowNews()
    {
        var item = Shown;
        // The back key doesn't wait for a picture: it closes them all.
        closeButton = null;
        newsImage.Picture = await DownloadSpriteAsync(item.LocalizedImageUrl);
        seen = item;
        newsImage.Active = newsImage.Picture is not null;
        newsText.SetPlayerText(item.LocalizedText);
        okButton.Label.SetPlayerText(item.LocalizedOkButtonText is { Length: > 0 } caption ? caption : LocalizationManager.Get("home.ok"));
        // Nobody has to open an address to get on.
        cross.Active = !string.IsNullOrEmpty(item.redirectToAddress);
        closeButton = cross.Active ? cross : okButton;
        SetActivePopup(true);
    }

    public void SetActivePopup(bool active)
    {
        Body!.Active = active;
        Body.Scale = new(0.9f);
        Body.ScaleTo(1, 0.3, Ease.OutBack).OnRealTime();
    }

    async Task<Picture?> DownloadSpriteAsync(string? url)
    {
        if (string.IsNullOrWhiteSpace(url))
            return null;
        var picture = await Await(LoadingSource.Popup, () => Host.WebPictures.Load(url));
        if (picture is null)
            Log.Warning(nameof(NewsPopup), $"image download failed: no picture url={url}");
        return picture;
    }

    async Task MarkReadAndMoveOn()
    {
        if (!string.IsNullOrEmpty(Shown.redirectToAddress))
            Host.OpenUrl(Shown.redirectToAddress);
        allData.SetNewsToRead(Shown.id);
        if (currentMessage == newsMessages.Count - 1)
        {
            ClosePopup();
            return;
        }

        currentMessage++;
        await ShowNews();
    }

    /// <summary>However it is closed, what the player has seen doesn't pop up again. It may still have waited for its turn.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (seen is not null && ActiveInTree)
            allData.SetNewsToRead(seen.id);
    }
}
