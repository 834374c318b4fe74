/*
 * Checks the question that appears when the player wants to quit while that would end a match. The
 * constructor sets it up with a callback that reads endsMatch, so a test can change the answer
 * while the game runs. Quitting is tried by closing the window or by the back key at home. Tests
 * then look for the question under the root of the game, answer it by label, and read IsQuitting.
 */
namespace Brelta.Client.Tests.UI;

public sealed class QuitQuestionTests : ScreenFixture
{
    class Home : Panel
    {
        public override bool IsHome => true;
    }

    /// <summary>
    /// Ignores the back key, so a test can tell that the key reached the question in front and not
    /// this popup.
    /// </summary>
    class Reward : Popup
    {
        public override BackKey BackKey => BackKey.IsDead;
    }

    bool endsMatch = true;

    public QuitQuestionTests() : base("Home") => QuitQuestion.Stand(Game, () => endsMatch);

    QuitQuestion? Question => Game.Root.Find<QuitQuestion>();

    /// <summary>
    /// Single makes sure that just one button carries the label, and it throws if the question is
    /// not there.
    /// </summary>
    void Answer(string key)
    {
        Game.Play(0.5);
        Game.Press(Question!.FindAll<Button>().Single(button => button.Label.Text == LocalizationManager.Get(key)));
    }

    [Theory]
    [InlineData("Home")]
    [InlineData("Game")]
    public void ItLiesInFrontOfEverythingAndStayingChangesNothing(string scene)
    {
        if (scene != "Home")
            GoTo(scene);
        var reward = Finish(Coordinator.OpenPopup<Reward>())!;
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        LoadingPopup.Instance!.Show(LoadingSource.Network);
        Coordinator.OpenErrorPopup()!.ShowError("", retry: () => { });

        Game.CloseWindow();
        // The back key takes away only the question, which amounts to staying.
        Game.Press(Key.Back);
        Assert.Null(Question);
        Game.CloseWindow();
        Answer("home.stay");
        Assert.Null(Question);
        Assert.False(Game.IsQuitting || reward.IsDestroyed || door.IsDestroyed);
        Assert.True(LoadingPopup.Instance.IsVisible && ErrorPopup.Instance!.IsShowing);

        Game.CloseWindow();
        // The question must outlive the change of scene and still be able to quit.
        GoTo(scene == "Home" ? "Game" : "Home");
        Answer("home.quit");
        Assert.True(Game.IsQuitting);
    }

    [Fact]
    public void ClosingTheWindowAgainQuitsOnceTheQuestionCanHaveBeenRead()
    {
        Game.CloseWindow();
        Game.Play(2);
        Answer("home.stay");
        Game.CloseWindow();
        // The two seconds spent on the first question do not count for this one. Closing again
        // after 0.9 seconds is too early, after 1.1 it quits.
        Game.Play(0.9);
        Game.CloseWindow();
        Assert.False(Game.IsQuitting);
        Game.Play(0.2);
        Game.CloseWindow();
        Assert.True(Game.IsQuitting);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhereNoMatchEndsOrNobodyCanAskItQuitsAtOnce(bool isBroken)
    {
        Game.CloseWindow();
        // The question is already open, but the callback is asked again at the next close. Both a
        // no and an exception from it must lead to quitting.
        endsMatch = false;
        if (isBroken)
            QuitQuestion.Stand(Game, () => throw new InvalidOperationException());
        Game.CloseWindow();
        Assert.True(Game.IsQuitting);
    }

    [Fact]
    public void TheBackKeyAtHomeAsksItTooAlsoWhenTheMatchHasBegunSince()
    {
        Finish(Coordinator.OpenPanel<Home>());
        Game.Press(Key.Back);
        Assert.NotNull(Question);
        Answer("home.stay");

        endsMatch = false;
        Game.Press(Key.Back);
        // The ordinary confirmation was chosen while no match was at stake. Now one is, so
        // confirming must lead to the quit question and not straight out.
        endsMatch = true;
        Game.Play(0.5);
        Game.Press(ClientCoordinator.Shown<ConfirmationPopup>()!.FindAll<Button>().First());
        Assert.False(Game.IsQuitting);
        Answer("home.quit");
        Assert.True(Game.IsQuitting);
    }
}
