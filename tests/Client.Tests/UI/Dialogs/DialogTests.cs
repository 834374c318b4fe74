/*
 * Drives the question, offer, error and settings dialogs on a simulated home screen and checks
 * what their buttons do. Each test opens a dialog through the coordinator, gives it callbacks that
 * write to local variables, and presses buttons found by their localized labels. Press first plays
 * half a second, because a dialog does not take an answer the moment it appears. The outcome is
 * read from those variables, from the dialog's own state and, for the settings, from the stored
 * preferences.
 */
namespace Brelta.Client.Tests.UI;

public sealed class DialogTests() : ScreenFixture("Home")
{
    static Button Labelled(Node where, string key) =>
        where.FindAll<Button>().First(button => button.Active && button.Label.GetText() == LocalizationManager.Get(key));

    /// <summary>
    /// The button is looked up after the wait, so it is the one active at the time of the press.
    /// </summary>
    void Press(Node where, string key)
    {
        Game.Play(0.5);
        Game.Press(Labelled(where, key));
    }

    [Fact]
    public void YesRunsTheActionOnceAndCloses()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var answers = new List<bool>();
        question.Initialize("?", answers.Add, showBlockToggle: true);
        Game.Play(0.5);
        Game.Press(question.Find<Toggle>()!);
        Press(question, "common.yes");
        Assert.Equal([true], answers);
        Assert.True(question.IsDestroyed);
    }

    [Fact]
    public void WhatWasTickedForOneQuestionDoesNotCountForTheNext()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var answers = new List<bool>();
        // The null callback is allowed because this question is never answered. It only leaves a
        // ticked toggle behind, which the next Initialize must reset.
        question.Initialize("1", null, showBlockToggle: true);
        Game.Play(0.5);
        Game.Press(question.Find<Toggle_Confirm>()!);
        Assert.True(question.Find<Toggle_Confirm>()!.GetState());
        question.Initialize("2", answers.Add, showBlockToggle: true);
        Press(question, "common.yes");
        Assert.Equal([false], answers);
    }

    [Fact]
    public void AnAnswerMayAskTheNextQuestion()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var second = false;
        // The next question takes over the popup that is just being answered, so question stays
        // the right object to press in both rounds.
        question.Initialize("1", () =>
            Host.Run(async () => (await Coordinator.OpenPopup<ConfirmationPopup>())!.Initialize("2", () => second = true)));
        Press(question, "common.yes");
        // The next one is read first.
        Game.Play(0.3);
        // The press goes to the button's place on the screen 0.3 seconds after the first answer
        // and must do nothing, so that a double press cannot answer a question nobody has read.
        // Press then waits another 0.5 seconds, and yes counts.
        Game.Press(Labelled(question, "common.yes").ScreenRect.Center);
        Assert.False(second || question.IsDestroyed);
        Press(question, "common.yes");
        Assert.True(second && question.IsDestroyed);
    }

    [Fact]
    public void ClosingAnOfferWithoutAChoiceIsToldOnceAndAChoiceIsNone()
    {
        var told = new List<string>();
        // Initializes each offer twice, so a callback left over from the first time would show up
        // as "old" in the list.
        FullConfirmationPopup Ask()
        {
            var offer = Finish(Coordinator.OpenPopup<FullConfirmationPopup>())!;
            offer.InitializeWithOutClose("", "", () => told.Add("old"), null, () => told.Add("old"));
            offer.InitializeWithOutClose("", "", () => told.Add("yes"), () => told.Add("no"), () => told.Add("closed"));
            return offer;
        }

        Ask().ClosePopup();
        var offer = Ask();
        Press(offer, "common.no");
        // A choice has already been made here, so this close must not add a second "closed".
        offer.ClosePopup();
        Assert.Equal(["closed", "no"], told);
    }

    [Fact]
    public void ARetryThatFailsAtOnceShowsItsOwnError()
    {
        var error = Coordinator.OpenErrorPopup()!;
        void Fail() => Coordinator.OpenErrorPopup()!.ShowError("SECOND", null);
        // The empty message is replaced by the localized text for a rejected request, which the
        // next assertion looks for.
        error.ShowError("", Fail);
        Assert.Contains(error.FindAll<TextPrefab>(), text => text.GetText() == LocalizationManager.Get("error.server_rejected"));

        // Retry calls Fail, which shows an error in this same dialog before the press is over. It
        // must still be showing afterwards. The second error has no retry action, so the next
        // press closes it.
        Press(error, "home.retry");
        Assert.True(error.IsShowing);
        Press(error, "home.retry");
        Assert.False(error.IsShowing);
    }

    [Fact]
    public void TheErrorDialogsWorkAgainAfterEachChangeOfScene()
    {
        // Leaving home and coming back must not leave the coordinator with a dialog that no longer
        // answers.
        GoTo("Game");
        GoTo("Home");
        var error = Coordinator.OpenErrorPopup()!;
        error.ShowError("!");
        Press(error, "home.ok");
        Assert.False(error.IsShowing);
    }

    [Fact]
    public void GoingOfflineEndsOnTheOfflineHomeScreenWhateverWasOpen()
    {
        // A popup, a loading source and a connection error are opened in turn, so going offline
        // has something of each kind to clear away.
        Finish(Coordinator.OpenPopup<ConfirmationPopup>());
        LoadingPopup.Instance!.Show(LoadingSource.PlayerData);
        var error = Coordinator.OpenConnectionErrorPopup()!;
        error.ShowError("", null);
        LoadingPopup.Instance.HideAll();
        Press(error, "home.play_offline");

        Assert.True(Coordinator.IsOpenPanel<HomePanel_Offline>().IsOpen);
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
        Assert.False(error.IsShowing);
        Assert.False(LoadingPopup.Instance.IsVisible);
    }

    [Fact]
    public void SettingsAreKept()
    {
        var settings = Finish(Coordinator.OpenPopup<SettingPopup>())!;
        Game.Play(0.5);
        var music = settings.Find<Toggle>()!;
        Assert.True(music.IsOn);
        Game.Press(music);
        Assert.False(music.IsOn);
        Assert.Equal(0, Preferences.Current.GetInt("ActiveMusic", 1));
        settings.ClosePopup();
        // A newly opened popup has to read the stored value, not the state of the toggle that was
        // closed.
        Assert.False(Finish(Coordinator.OpenPopup<SettingPopup>())!.Find<Toggle>()!.IsOn);
    }
}
