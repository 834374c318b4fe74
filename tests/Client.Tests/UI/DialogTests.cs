/*
 * Checks the yes/no question, the offer, the two error dialogs and the settings by pressing their
 * buttons on a simulated home screen. A test opens a dialog through the coordinator, with Finish
 * handing over the opened popup, sets its texts and callbacks, and then lets Press find a button
 * by its localized label. Game time moves only when a test plays it, so a press comes after half a
 * second of play. Results are read from lists the callbacks fill and from whether the dialog is
 * destroyed or still showing.
 */
namespace Brelta.Client.Tests;

public class DialogTests() : ScreenFixture("Home")
{
    /// <summary>
    /// Inactive buttons are passed over, and First throws if no button carries the label, so a
    /// missing button fails the test here.
    /// </summary>
    static Button Labelled(Node where, string key) =>
        where.FindAll<Button>().First(button => button.Active && button.Label.GetText() == LocalizationManager.Get(key));

    void Press(Node where, string key)
    {
        Game.Play(0.5);
        Game.Press(Labelled(where, key));
    }

    [Fact]
    public void Yes_runs_the_action_once_and_closes()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var answers = new List<bool>();
        // The callback receives the state of the toggle, so ticking it before yes must give
        // exactly one true.
        question.Initialize("?", answers.Add, showBlockToggle: true);
        Game.Play(0.5);
        Game.Press(question.Find<Toggle>()!);
        Press(question, "common.yes");
        Assert.Equal([true], answers);
        Assert.True(question.IsDestroyed);
    }

    [Fact]
    public void What_was_ticked_for_one_question_does_not_count_for_the_next()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var answers = new List<bool>();
        // The first question is ticked but never answered. Initializing the same popup again must
        // clear the tick, so the second answer is false.
        question.Initialize("1", null, showBlockToggle: true);
        Game.Play(0.5);
        Game.Press(question.Find<Toggle_Confirm>()!);
        Assert.True(question.Find<Toggle_Confirm>()!.GetState());
        question.Initialize("2", answers.Add, showBlockToggle: true);
        Press(question, "common.yes");
        Assert.Equal([false], answers);
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var second = false;
        // The callback opens a popup while the first is still answering. The second question
        // appears in the same object, so yes must not destroy it until that question is answered
        // too.
        question.Initialize("1", () =>
            Host.Run(async () => (await Coordinator.OpenPopup<ConfirmationPopup>())!.Initialize("2", () => second = true)));
        Press(question, "common.yes");
        Assert.False(question.IsDestroyed);
        Press(question, "common.yes");
        Assert.True(second && question.IsDestroyed);
    }

    [Fact]
    public void Closing_an_offer_without_a_choice_is_told_once_and_a_choice_is_none()
    {
        var told = new List<string>();
        FullConfirmationPopup Ask()
        {
            var offer = Finish(Coordinator.OpenPopup<FullConfirmationPopup>())!;
            // The second initialization replaces the callbacks of the first, so "old" must never
            // be told.
            offer.InitializeWithOutClose("", "", () => told.Add("old"), null, () => told.Add("old"));
            offer.InitializeWithOutClose("", "", () => told.Add("yes"), () => told.Add("no"), () => told.Add("closed"));
            return offer;
        }

        // Closing without a choice tells "closed". After "no", the later ClosePopup adds nothing,
        // which leaves two entries.
        Ask().ClosePopup();
        var offer = Ask();
        Press(offer, "common.no");
        offer.ClosePopup();
        Assert.Equal(["closed", "no"], told);
    }

    [Fact]
    public void A_retry_that_fails_at_once_shows_its_own_error()
    {
        var error = Coordinator.OpenErrorPopup()!;
        // Fail runs inside the press on retry and opens the same dialog again. The dialog must not
        // close over this new error. With no retry action the next press does close it.
        void Fail() => Coordinator.OpenErrorPopup()!.ShowError("SECOND", null);
        error.ShowError("", Fail);
        Assert.Contains(error.FindAll<TextPrefab>(), text => text.GetText() == LocalizationManager.Get("error.server_rejected"));

        Press(error, "home.retry");
        Assert.True(error.IsShowing);
        Press(error, "home.retry");
        Assert.False(error.IsShowing);
    }

    [Fact]
    public void The_error_dialogs_work_again_after_each_change_of_scene()
    {
        GoTo("Game");
        GoTo("Home");
        var error = Coordinator.OpenErrorPopup()!;
        error.ShowError("!");
        Press(error, "home.ok");
        Assert.False(error.IsShowing);
    }

    [Fact]
    public void Going_offline_ends_on_the_offline_home_screen_whatever_was_open()
    {
        Finish(Coordinator.OpenPopup<ConfirmationPopup>());
        LoadingPopup.Instance!.Show(LoadingSource.PlayerData);
        var error = Coordinator.OpenConnectionErrorPopup()!;
        error.ShowError("", null);
        LoadingPopup.Instance.HideAll();
        Press(error, "home.play_offline");

        Assert.True(Coordinator.IsOpenPanel<HomePanel_Offline>().IsOpen);
        Assert.Equal((0, false, false), (Coordinator.OpenAddressablePopupCount, error.IsShowing, LoadingPopup.Instance.IsVisible));
    }

    [Fact]
    public void Settings_are_kept()
    {
        var settings = Finish(Coordinator.OpenPopup<SettingPopup>())!;
        Game.Play(0.5);
        var music = settings.Find<Toggle>()!;
        Assert.True(music.IsOn);
        Game.Press(music);
        // The default of 1 would hide a missing entry, so reading 0 proves that the press has
        // stored the setting.
        Assert.Equal((false, 0), (music.IsOn, Preferences.Current.GetInt("ActiveMusic", 1)));
        settings.ClosePopup();
        Assert.False(Finish(Coordinator.OpenPopup<SettingPopup>())!.Find<Toggle>()!.IsOn);
    }
}
