/*
 * Builds the frame of the ranking popup and starts each filling of it. The constructor arranges
 * banner, description, prizes, podium, list and pinned place once. SetFromJoinPopup then stores
 * the answer in tournamentData, from which the prizes and the ranking read, shows the prizes at
 * once and leaves the ranking and the banner picture to tasks of their own. A running tournament
 * shows a countdown that closes the popup at its end; history shows a title instead.
 */
namespace Brelta.Client;

/// <summary>The tournament's ranking: live for who takes part, or as history after the end.</summary>
public sealed partial class TournamentLeaderboardPopup : Popup
{
    readonly Sheet sheet = new(TournamentEntry.Title, TournamentEntry.Color) { Width = 1010, Height = 1820, Gap = 20 };
    readonly Image tournamentBannerImage = new() { Fit = Fit.Cover, Radius = Look.CardRadius };
    readonly CountdownPill countDownTimer = new(64);
    readonly TextPrefab timerTitleText = new("tournament.tournament_history") { Color = Color.White, Outline = Look.DeepNight, Weight = Weight.Bold, Active = false };
    readonly TextPrefab description = new(fontSize: Look.Small) { Color = Look.SoftInk, Wrap = true, Grow = 1, MaxLines = 3, LineHeight = 1.35f, MinFontSize = Look.Tiny };
    /// <summary>
    /// An empty answer rather than null until the first filling, so that its readers need no null
    /// check.
    /// </summary>
    TournamentClientResponse tournamentData = new();

    public TournamentLeaderboardPopup()
    {
        var banner = new Card(new Image(TournamentEntry.Logo) { Floats = true, Place = Place.TopCenter(150, 150, y: 14) }, tournamentBannerImage)
        {
            Height = 240,
            Padding = 0,
            Body = new Brush(Look.DarkBlue, Look.Night),
        };
        banner.Add(new Row { Floats = true, Place = Place.Bottom(64, y: 6), Along = Align.Center, Children = [countDownTimer, timerTitleText] });
        var prizes = new Row { Gap = 12, Layer = 1, Children = [.. prizeButtons] };
        sheet.Padding = sheet.Padding with { Start = 36, Top = sheet.Padding.Top - 10, End = 36, Bottom = 32 };
        // Both this row and the prizes in it are raised a layer, as the prize bubbles hang down
        // over the podium. MakePodium also puts the list's content into scrollRect, and the own
        // place comes after the list to stay outside its scrolling.
        sheet.Add(banner, new Row { Gap = 24, Layer = 1, Padding = new Edges(14, 0, 104, 0), Children = [description, prizes] }, MakePodium(), scrollRect, myLeaderboardPlace);
        var informationButton = sheet.Add(EventEntry.GuideButton(TutorialTypes.Tournament));
        informationButton.Floats = true;
        informationButton.Place = Place.TopStart(88, 88, 20, 20);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public void SetFromJoinPopup(TournamentClientResponse? data, bool isHistory)
    {
        // Without data the popup keeps what it showed before.
        if (data is null)
            return;
        tournamentData = data;
        // An empty title leaves the sheet's general one standing.
        if (data.LocalizedTitle != "")
            sheet.Title.SetText(data.LocalizedTitle);
        description.SetText(data.LocalizedMainPanelDescription);
        DisplayRewards();
        Run(() => SetLeaderBoardData(data.leaderboard, data.IsOverAt(PuzzlePopupUtils.UnixNow)));

        // A countdown needs a live view, an active tournament and a deadline above zero.
        countDownTimer.Active = !isHistory && data is { tournament_is_active: true, deadline_timestamp: > 0 };
        timerTitleText.Active = isHistory;
        // Removed before it may be added again, so that repeated fillings leave one handler at
        // most, and a change to history leaves none.
        countDownTimer.Timer.OnTimerFinished -= ClosePopup;
        if (countDownTimer.Active)
        {
            // In this order, so that a ranking whose deadline has passed already stays open.
            countDownTimer.Timer.StartTimer(PuzzlePopupUtils.TimeUntil(data.GetDeadlineSeconds()));
            countDownTimer.Timer.OnTimerFinished += ClosePopup;
        }

        Run(() => PuzzlePopupUtils.LoadImageAsync(PuzzlePopupUtils.GetBannerUrl(data), tournamentBannerImage));
    }
}
