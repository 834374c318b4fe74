/*
 * Checks what the back key does, depending on what lies in front. Errors come before popups,
 * popups before pages, and with nothing left to close the game asks whether to quit or to leave
 * the match. Some things stop the key: a reward, a loading that must be waited for, or an error
 * that needs an answer. The small screen classes provide the cases, and Question looks up the
 * confirmation that is on show at that moment.
 */
namespace Brelta.Client.Tests.UI;

public sealed class BackKeyTests() : ScreenFixture("Home")
{
    class WithCross : Popup
    {
        public WithCross()
        {
            var sheet = new Sheet("home.ok", Look.Blue, "gear");
            closeButton = sheet.AddCloseButton();
            Body = sheet;
        }
    }

    class WithoutCross : Popup
    {
        public WithoutCross() => Body = new Sheet("home.ok", Look.Blue, "gear");
    }

    /// <summary>
    /// Has a cross like its base class, so what keeps it open is the dead key and not a missing
    /// close button.
    /// </summary>
    class Reward : WithCross
    {
        public override BackKey BackKey => BackKey.IsDead;
    }

    class Page : Panel
    {
        public Page()
        {
            Blocks = true;
            closeButton = Add(new BackButton());
        }
    }

    class Home : Panel
    {
        public override bool IsHome => true;
    }

    static ConfirmationPopup? Question => ClientCoordinator.Shown<ConfirmationPopup>();

    T Open<T>() where T : Popup => Finish(Coordinator.OpenPopup<T>())!;

    void Back() => Game.Press(Key.Back);

    void OpenPageOverHome(out Page page)
    {
        Finish(Coordinator.OpenPanel<Home>());
        // Keeping the last panel leaves Home beneath the page; otherwise the page would replace
        // it.
        page = Finish(Coordinator.OpenPanel<Page>(keepLastPanel: true))!;
    }

    [Fact]
    public void WhatLiesInFrontClosesFirstAndHomeAsksWhetherToQuit()
    {
        OpenPageOverHome(out var page);
        var below = Open<WithCross>();
        var above = Open<WithoutCross>();
        Coordinator.OpenErrorPopup()!.ShowError("");
        Back();
        Assert.False(ErrorPopup.Instance!.IsShowing);

        Node[] order = [above, below, page];
        // Runs once more than there are screens. With closed at 1 the slice expects below and
        // page; at 3 it expects nothing, and that last key brings up the question.
        for (var closed = 0; closed <= order.Length; closed++)
        {
            Assert.Equal(order[closed..], order.Where(screen => !screen.IsDestroyed));
            Back();
        }

        Assert.NotNull(Question);
        Back();
        Assert.Null(Question);
    }

    [Fact]
    public void BehindAnErrorThatMustBeAnsweredNothingCloses()
    {
        OpenPageOverHome(out var page);
        // The retry action makes this an error that must be answered: the key opens and closes the
        // question in front of it but leaves the error alone.
        Coordinator.OpenErrorPopup()!.ShowError("", retry: () => { });
        Back();
        Assert.NotNull(Question);
        Back();
        Assert.Null(Question);
        Assert.True(ErrorPopup.Instance!.IsShowing && !page.IsDestroyed);

        Back();
        Game.Play(0.5);
        Game.Press(Question!.FindAll<Button>().First());
        Assert.True(Game.IsQuitting);
    }

    [Fact]
    public void ARewardLetsNothingBeClosed()
    {
        var reward = Open<Reward>();
        // This popup lies above the reward and would close on its own, but the reward below makes
        // the key dead for it too.
        var popup = Open<WithCross>();
        Back();
        Assert.False(popup.IsDestroyed || reward.IsDestroyed);
    }

    [Theory]
    [InlineData(LoadingSource.Popup, false, true)]
    [InlineData(LoadingSource.Panel, true, false)]
    [InlineData(LoadingSource.Network, true, false)]
    public void ALoadingIsDismissedTogetherWithThePopupBelowUnlessItMustBeWaitedFor(LoadingSource source, bool stays, bool closesPopup)
    {
        var popup = Open<WithCross>();
        LoadingPopup.Instance!.Show(source);
        Back();
        Assert.Equal(stays, LoadingPopup.Instance.IsVisible);
        Assert.Equal(closesPopup, popup.IsDestroyed);
    }

    [Fact]
    public void InAMatchItAsksBeforeLeavingAndYesLeadsHome()
    {
        GoTo("Game");
        Back();
        Assert.NotNull(Question);
        Back();
        Assert.Null(Question);

        Coordinator.OpenErrorPopup()!.ShowError("", retry: () => { });
        Back();
        Game.Play(0.5);
        Game.Press(Question!.FindAll<Button>().First());
        Game.PlayUntil(() => ClientCoordinator.IsInHomeScene, atMost: 1);
        // Still set in the home scene, which shows that leaving told the cache of match popups
        // about the unload.
        Assert.True(GameUICache.IsSceneUnloadInProgress);
    }
}
