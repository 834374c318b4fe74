/*
 * Fills one sheet from a notification and wires its two buttons to it. SetNotification applies the
 * texts, style and picture, then sets the button actions, so it has to be called before the
 * buttons can do anything. OK opens the address, if there is one, and closes. Remove deletes the
 * notification through the game data and tells the caller, which may be an inbox row, before
 * closing.
 */
namespace Brelta.Client;

/// <summary>A message of the operator to this player, as news, as a warning, or plain. Only its remove button takes it out of the inbox.</summary>
public sealed class PlayerPersonalNotificationPopup : Popup
{
    public readonly TextPrefab titleText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true, MaxLines = 2, MinFontSize = Look.Small };
    public readonly TextPrefab descriptionText = new() { Align = TextAlign.Center };
    public readonly Image image = new() { Height = 462, Fit = Fit.Cover, Radius = Look.CardRadius, Active = false };
    public readonly Button okButton = new("home.ok", Tone.Green) { Grow = 1 };
    public readonly Button removeButton = new("notif.remove", Tone.Grey) { Width = 260 };

    readonly Sheet sheet;
    readonly LongText descriptionRoot;

    public PlayerPersonalNotificationPopup()
    {
        descriptionRoot = new LongText(descriptionText) { MaxHeight = 520 };
        sheet = new Sheet("notif.message", Look.Blue, "envelope")
        {
            Width = 900,
            Children = [image, titleText, descriptionRoot, new Row { Gap = 20, Children = [removeButton, okButton] }],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// The button actions capture this notification and replace earlier ones, so a press acts on
    /// the one that was set last.
    /// </summary>
    public void SetNotification(AllData allData, PlayerPersonalNotificationNotif notif, Action? onRemoved)
    {
        ApplyContent(notif);
        okButton.Pressed = () => OnOkClicked(notif);
        removeButton.Pressed = () => OnRemoveClicked(allData, notif, onRemoved);
    }

    void OnOkClicked(PlayerPersonalNotificationNotif notif)
    {
        if (!string.IsNullOrEmpty(notif.redirect_url))
            Host.OpenUrl(notif.redirect_url);
        ClosePopup();
    }

    void OnRemoveClicked(AllData allData, PlayerPersonalNotificationNotif notif, Action? onRemoved)
    {
        // Without an id there is nothing to delete by, so the callback is skipped too and the
        // popup merely closes.
        if (!string.IsNullOrEmpty(notif.notifId))
        {
            allData.DeleteNotification(notif.notifId, showLoading: false);
            onRemoved?.Invoke();
        }

        ClosePopup();
    }

    void ApplyContent(PlayerPersonalNotificationNotif notif)
    {
        titleText.Active = !string.IsNullOrEmpty(notif.title);
        // Hides the whole scrolling part and not just the label inside it.
        descriptionRoot.Active = !string.IsNullOrEmpty(notif.description);
        titleText.SetPlayerText(notif.title);
        descriptionText.SetPlayerText(notif.description);
        // Without a caption of its own the button keeps the text it has, at first the one for
        // "home.ok".
        if (!string.IsNullOrEmpty(notif.ok_button_text))
            okButton.Label.SetPlayerText(notif.ok_button_text);
        ApplyNotifTypeStyle(notif);
        image.Active = !string.IsNullOrEmpty(notif.image_url);
        // Runs beside the rest, so the texts can be read and the buttons used without waiting for
        // the picture.
        if (image.Active)
            Run(() => LoadImageAsync(notif.image_url!));
    }

    /// <summary>
    /// The warning is tested first, so it wins if both flags are set. A plain message keeps the
    /// blue header and the envelope from the constructor.
    /// </summary>
    void ApplyNotifTypeStyle(PlayerPersonalNotificationNotif notif)
    {
        if (notif.IsWarning)
        {
            Decorate("notif.warning", Look.DarkRed, "warning");
            titleText.Color = Look.DarkRed;
            okButton.Recolor(Tone.Gold);
        }
        else if (notif.IsNews)
        {
            Decorate("notif.news_for_you", Look.Teal, "love-letter");
        }
    }

    void Decorate(string title, Color color, string picture)
    {
        // The title is a localization key, unlike the notification's own title, which is shown as
        // the player's text.
        sheet.Title.SetLocalizedText(title);
        sheet.HeaderColor = color;
        sheet.Picture!.Picture = Host.Content.Picture(picture);
    }

    async Task LoadImageAsync(string url)
    {
        image.Picture = await Await(LoadingSource.Popup, () => Host.WebPictures.Load(url));
        // The image was made active before loading. A load that gives no picture hides it again,
        // so no empty frame stays behind.
        image.Active = image.Picture is not null;
        if (!image.Active)
            Log.Warning(Name, $"PlayerPersonalNotificationPopup: failed to load image from {url}");
    }
}
