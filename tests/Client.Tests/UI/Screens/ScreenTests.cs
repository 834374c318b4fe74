/*
 * Opens popups through the coordinator in a headless game and checks loading, ignored presses,
 * closing and the display of text that players wrote. The nested popups provoke the situations: a
 * call whose reply the test holds back, a close that closes everything again, and exceptions or a
 * close while opening. A test opens a popup with Finish, which yields the popup or null, then lets
 * time pass with Game.Play and reads what was recorded.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class ScreenTests() : ScreenFixture("Home")
{
    sealed class Fetching : Popup
    {
        /// <summary>
        /// Stays pending until a test sets its result, so the test decides when the server answers.
        /// Once set, later awaits go through without waiting.
        /// </summary>
        public readonly TaskCompletionSource<ServerResult<string>> Reply = new();
        public readonly List<string> Seen = [];
        public readonly Button Pay = new(null, Tone.Green);

        public Fetching()
        {
            Body = Pay;
            Pay.Width = 300;
            // Records the press before it waits, so Seen counts accepted presses even while the
            // reply is still pending.
            Pay.PressedAsync = async () =>
            {
                Seen.Add("paid");
                await Await(Reply.Task);
            };
        }

        /// <summary>
        /// Records the data only if the reply succeeded and its data is not null, otherwise
        /// "failed". If the popup closes during the wait, nothing may be recorded at all.
        /// </summary>
        public void Fetch() => Run(async () => Seen.Add(await Await(LoadingSource.Friends, () => Reply.Task) is { Success: true, Data: { } data } ? data : "failed"));
    }

    sealed class ClosesAll : Popup
    {
        public int Closings;

        public override void OnClose()
        {
            Closings++;
            // Asks for every popup to close while this one is already closing; Closings shows
            // whether that leads back into OnClose.
            ClientCoordinator.Instance!.CloseAllPopups();
        }
    }

    sealed class FailsToOpen : Popup
    {
        public override void OnOpen() => throw new InvalidOperationException("opening");
    }

    sealed class FailsToClose : Popup
    {
        public override void OnClose() => throw new InvalidOperationException("closing");
    }

    sealed class GivesUp : Popup
    {
        public override void OnOpen() => ClosePopup();
    }

    /// <summary>
    /// The third case closes the popup before the reply comes, so Seen stays empty and
    /// SingleOrDefault gives the expected null. A second entry would make it throw.
    /// </summary>
    [Theory]
    [InlineData(true, false, "list")]
    [InlineData(false, false, "failed")]
    [InlineData(true, true, null)]
    public void ALoadShowsItsResultOrItsErrorButNothingInAClosedScreen(bool succeeds, bool closes, string? seen)
    {
        var popup = Finish(Coordinator.OpenPopup<Fetching>())!;
        popup.Fetch();
        if (closes)
            popup.ClosePopup();
        Game.Play(0.1);
        Assert.Equal(!closes, LoadingPopup.Instance!.IsVisible);

        popup.Reply.SetResult(new(succeeds, "list"));
        Game.Play(1);
        Assert.Equal(seen, popup.Seen.SingleOrDefault());
        Assert.False(LoadingPopup.Instance.IsVisible);
        Assert.DoesNotContain(Game.Lines, line => line.Level != LogLevel.Info);
    }

    /// <summary>
    /// A row holds the seconds before opening, the seconds after it and the distance between the
    /// two presses. A press 100 units away is ignored after 0.1 s and accepted after 0.25 s. On the
    /// same spot the time since the first press counts too: 0 + 0.25 s is ignored, 0.3 + 0.25 =
    /// 0.55 s pays.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1, 100, false)]
    [InlineData(0, 0.25, 0, false)]
    [InlineData(0, 0.25, 100, true)]
    [InlineData(0, 0.5, 0, true)]
    [InlineData(0.3, 0.1, 0, false)]
    [InlineData(0.3, 0.25, 0, true)]
    public void APopupThatComesIsDeafForAGlanceAndToTheSecondHalfOfADoubleClick(double delay, double after, float beside, bool pays)
    {
        var middle = Game.CanvasSize / 2;
        Game.Press(middle);
        Game.Play(delay);
        var popup = Finish(Coordinator.OpenPopup<Fetching>())!;
        Game.Play(after);
        Game.Press(middle + new Vector2(beside, 0));
        Assert.Equal(pays ? 1 : 0, popup.Seen.Count);
    }

    [Fact]
    public void AButtonTakesNoSecondPressWhileItsCallIsUnderWay()
    {
        var popup = Finish(Coordinator.OpenPopup<Fetching>())!;
        // Outlasts the time in which a new popup ignores presses; otherwise the first press would
        // be lost.
        Game.Play(0.5);
        Game.Press(popup.Pay);
        Game.Press(popup.Pay);
        Assert.Single(popup.Seen);

        popup.Reply.SetResult(new(true, ""));
        // Lets the waiting handler run to its end, which makes the button accept presses again.
        Game.Play(0.1);
        Game.Press(popup.Pay);
        Assert.Equal(2, popup.Seen.Count);
    }

    [Fact]
    public void APopupThatClosesBehindAnotherIsSeenToLeaveBehindIt()
    {
        Game.Watch(scale: 0.1f);
        var behind = Finish(Coordinator.OpenPopup<Fetching>())!;
        var front = Finish(Coordinator.OpenPopup<InformationPopup>())!;
        Game.Play(0.5);
        behind.ClosePopup();
        // The closed popup lives on as a snapshot. Its parent needs the lower sibling index, or
        // the leaving picture would cover the popup in front.
        Assert.True(Game.Root.Find<Snapshot>()!.Parent!.SiblingIndex < front.SiblingIndex);
        Game.Play(0.2);
        Assert.Null(Game.Root.Find<Snapshot>());
    }

    [Fact]
    public void AScreenClosesOnceAndOneThatFailsBlocksNothing()
    {
        var closing = Finish(Coordinator.OpenPopup<ClosesAll>())!;
        closing.ClosePopup();
        Assert.Equal(1, closing.Closings);

        // Opening yields null both when OnOpen closes the popup and when it throws.
        Assert.Null(Finish(Coordinator.OpenPopup<GivesUp>()));
        Assert.Null(Finish(Coordinator.OpenPopup<FailsToOpen>()));
        Finish(Coordinator.OpenPopup<FailsToClose>())!.ClosePopup();
        Assert.Equal(0, Coordinator.OpenAddressablePopupCount);
        Assert.DoesNotContain(Game.Root.FindAll<Popup>(), popup => popup is GivesUp or FailsToOpen or FailsToClose);
        // Two errors match the two popups that throw; GivesUp closes in an orderly way. RemoveAll
        // counts the lines and takes them out of the log.
        Assert.Equal(2, Game.Lines.RemoveAll(line => line.Level == LogLevel.Error));
    }

    [Theory]
    [InlineData("fa")]
    [InlineData("en")]
    public void WhatAPlayerWroteIsShownAsItWasWritten(string region)
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        var tagged = Game.Root.Add(new TextPrefab());
        var plain = Game.Root.Add(new TextPrefab());
        tagged.SetPlayerText("<size=400>Ali7۷</size>");
        plain.SetPlayerText("Ali7۷");
        Assert.Equal("Ali7۷", plain.Text);
        Assert.Equal(plain.Measure(new(5000)).Y, tagged.Measure(new(5000)).Y);
        // An obeyed tag would make the text taller. Shown as plain letters, it keeps its height
        // but has 22 characters instead of 5, hence more than twice the width.
        Assert.True(tagged.Measure(new(5000)).X > 2 * plain.Measure(new(5000)).X);
    }

    /// <summary>
    /// Digits change only for the region "fa" and only in a text with Persian words. There the lone
    /// 9 becomes ۹, while G2XM77 keeps its digits because they belong to a Latin code.
    /// </summary>
    [Theory]
    [InlineData("fa", "سارا78", "سارا۷۸")]
    [InlineData("fa", "ساعت 9 با کد G2XM77", "ساعت ۹ با کد G2XM77")]
    [InlineData("fa", "Guest 3216", "Guest 3216")]
    [InlineData("en", "سارا78", "سارا78")]
    public void NumbersAmongPersianWordsArePersianForAPersianReader(string region, string sent, string shown)
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        var label = Game.Root.Add(new TextPrefab());
        label.SetPlayerText(sent);
        Assert.Equal(shown, label.Text);
    }
}
