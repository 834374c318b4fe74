namespace Brelta.Client;

/// <summary>Asks for one to five stars. Happy players are led to the page where others read it, and never asked again.</summary>
public sealed class RateUsPopup : Popup
{
    const int HappyFrom = 4;

    readonly RateStar[] stars = [.. Enumerable.Range(0, 5).Select(_ => new RateStar { Grow = 1 })];
    readonly Button submitButton = new("home.rate_submit", Tone.Green);
    int _rate;
    bool isLeaving;

    public RateUsPopup()
    {
        var sheet = new Sheet("home.rate_us", Look.Blue, "star-struck")
        {
            Width = 900,
            Gap = 40,
            Children =
            [
                new TextPrefab("home.rate_us_question") { Wrap = true, Align = TextAlign.Center },
                new Row { Gap = 12, Children = [.. stars] },
                submitButton,
            ],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        submitButton.Pressed = OnSubmitClicked;
        foreach (var (index, star) in stars.Index())
        {
            star.SetAction(() =>
            {
                SetStar(index + 1);
                RefreshButtonSprite();
                OnSubmitClicked();
            });
        }
    }

    public override void OnOpen()
    {
        base.OnOpen();
        RefreshButtonSprite();
    }

    public void SetStar(int rate)
    {
        _rate = Math.Clamp(rate, 0, stars.Length);
        foreach (var (index, star) in stars.Index())
            star.SetActive(index < _rate);
    }

    public void RefreshButtonSprite() => submitButton.Refused = _rate < 1;

    public void OnSubmitClicked()
    {
        // Somebody who taps from star to star must not be sent to the store for each of them.
        if (isLeaving)
            return;
        if (_rate < 1)
        {
            Toast.Plain("home.please_tap_stars_rate_us", 0.2f);
        }
        else if (_rate < HappyFrom)
        {
            ClosePopup();
            Toast.Plain("home.thanks_feedback", 0.2f);
        }
        else
        {
            isLeaving = true;
            // Whoever closes the popup before the page opens has rated all the same.
            Preferences.Current.Set(ServiceLocator.Get<StaticData>().PlayerRated, 1);
            Toast.Plain("home.thanks_support", 1);
            After(0.5, () =>
            {
                OpenStoreReviewPage();
                ClosePopup();
            }, ClockKind.Real);
        }
    }

    public static void OpenStoreReviewPage() => Host.OpenUrl(BreltaApp.StoreListingUrl);

    /// <summary>Whether the player can still be asked: there is a page for the stars, and they haven't given any yet.</summary>
    public static bool IsWanted => !string.IsNullOrWhiteSpace(BreltaApp.StoreListingUrl) && Preferences.Current.GetInt(ServiceLocator.Get<StaticData>().PlayerRated) != 1;
}
