/*
 * Shows a destination's portrait and tells the opener when the player has closed it. The
 * constructor builds the sheet; SetupCongrats has to follow the opening, since it brings the
 * title, the picture and the callback. The game screen uses that callback to unlock its input.
 */
namespace Brelta.Client;

/// <summary>The portrait of a complete destination: with congratulations when it is new, without when the player looks at it again.</summary>
public sealed class IranTourismCityCompletePopup : Popup
{
    const double LightTurnSeconds = 12;

    public readonly TextPrefab cityTitleText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true };
    public readonly Node congratsDecorationRoot = new() { Active = false };

    readonly Image cityImage = new() { Place = Place.Center(740, 324), Turn = -2 };
    readonly Rays light = new(Look.Gold) { Place = Place.Center(560, 560) };
    readonly Particles stars = new(ParticleKind.Burst, "star", "sparkles") { Count = 26, Layer = 1 };
    readonly Sheet sheet = new("travel.passport", SideGame.Tourism.Color) { Width = 860 };
    Action? onClosed;

    public IranTourismCityCompletePopup()
    {
        closeButton = new Button("minigame.great", Tone.Green);
        congratsDecorationRoot.Add(light);
        sheet.Add(new Node { Height = 500, Children = [congratsDecorationRoot, cityImage, stars] }, cityTitleText, closeButton);
        Body = sheet;
        CloseOnPressBeside();
    }

    /// <summary>What there is to say about a destination that is not complete yet.</summary>
    [Spare]
    public static string DefaultIncompleteCityHint => LocalizationManager.Get("travel.incomplete_city_hint");

    public void SetupCongrats(string? cityTitle, Picture? citySprite, Action? onClosed, bool showCongrat)
    {
        this.onClosed = onClosed;
        congratsDecorationRoot.Active = showCongrat;
        // Without a new picture the present one stays.
        cityImage.Picture = citySprite ?? cityImage.Picture;
        cityTitleText.SetText(string.IsNullOrEmpty(cityTitle) ? "" : LocalizationManager.GetFormatted("travel.traveled", cityTitle.Trim()));
        // A second look ends here and keeps the title the sheet was built with, without light or
        // stars.
        if (!showCongrat)
            return;
        sheet.Title.SetLocalizedText("minigame.well_done");
        light.TurnTo(360, LightTurnSeconds, Ease.Linear).Repeat();
        stars.Play();
    }

    /// <summary>
    /// The callback leaves its field before it runs, so a second close can't run it again. It comes
    /// after the base call, so that it acts once the popup has done its own closing.
    /// </summary>
    public override void OnClose()
    {
        var closed = onClosed;
        onClosed = null;
        base.OnClose();
        closed?.Invoke();
    }
}
