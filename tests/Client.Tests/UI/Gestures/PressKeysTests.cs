/*
 * Checks when Enter and Space may press a popup's button in place of the finger. There must be
 * exactly one green button that could be pressed, no cross and nothing in front, and a quiet time
 * must have passed since the last change or key. Open shows a message and fills it with one of the
 * named contents; PressAfter waits, presses a key and lets it take effect. Message counts the
 * presses of its buttons, so an assertion on Presses tells whether a key got through.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class PressKeysTests() : ScreenFixture("Home")
{
    class Message : Popup
    {
        public readonly MessageSheet Sheet = new("thinking", Tone.Blue);

        public int Presses;

        public Message() => Body = Sheet;

        /// <summary>
        /// Replaces the button's handler with the counter, whatever kind of button it is, so a
        /// wrong button being pressed would show in the count as well.
        /// </summary>
        public Button With(Button button)
        {
            button.Pressed = () => Presses++;
            return Sheet.Add(button);
        }

        public void AddCross() => closeButton = Sheet.Add(new IconButton("icon-close", Tone.Red));
    }

    /// <summary>
    /// Makes a new button on every read, which is why using it twice in one message gives two
    /// buttons.
    /// </summary>
    static Button Green => new("home.ok", Tone.Green);

    /// <summary>
    /// The discarded tuples let a single expression do two things; their parts run from left to
    /// right, so the green button is added first.
    /// </summary>
    readonly Dictionary<string, Action<Message>> messages = new()
    {
        ["one green button"] = message => message.With(Green),
        ["a red one beside it"] = message => _ = (message.With(Green), message.With(new Button("home.quit", Tone.Red))),
        ["a dull one beside it"] = message => _ = (message.With(Green), message.With(Green).Refused = true),
        ["two green ones"] = message => _ = (message.With(Green), message.With(Green)),
        ["a red one"] = message => message.With(new Button("home.quit", Tone.Red)),
        ["a refused one"] = message => message.With(Green).Refused = true,
        ["a price"] = message => message.With(new PriceButton("shop.buy") { Price = 5 }),
        ["a cross"] = message =>
        {
            message.With(Green);
            message.AddCross();
        },
        ["one outside the window"] = message => message.With(Green).Offset = new Vector2(0, 1500),
        ["a loading over it"] = message =>
        {
            message.With(Green);
            LoadingPopup.Instance!.Show(LoadingSource.Popup);
        },
    };

    /// <summary>
    /// The content is added after the popup has opened, so the quiet time can't be over before the
    /// buttons are there.
    /// </summary>
    Message Open(string what)
    {
        var message = Finish(Coordinator.OpenPopup<Message>())!;
        messages[what](message);
        return message;
    }

    void PressAfter(double seconds, Key key = Key.Enter)
    {
        Game.Play(seconds);
        Game.Press(key);
        // These 0.15 seconds also count towards the next wait: with 0.4 seconds asked for, keys
        // follow each other 0.55 seconds apart.
        Game.Play(0.15);
    }

    [Theory]
    [InlineData("one green button", 1)]
    [InlineData("a red one beside it", 1)]
    [InlineData("a dull one beside it", 1)]
    [InlineData("two green ones", 0)]
    [InlineData("a red one", 0)]
    [InlineData("a refused one", 0)]
    [InlineData("a price", 0)]
    [InlineData("a cross", 0)]
    [InlineData("one outside the window", 0)]
    [InlineData("a loading over it", 0)]
    public void TheyPressTheOneGreenButtonOfAMessage(string what, int presses)
    {
        var message = Open(what);
        PressAfter(2, Key.Space);
        Assert.Equal(presses, message.Presses);
        // Space came first and Enter comes now, so a message that accepts keys stands at 2 and the
        // others still at 0.
        PressAfter(2);
        Assert.Equal(2 * presses, message.Presses);
    }

    [Fact]
    public void AfterAnythingHasComeOrChangedAndWhileKeysAreHammeredTheyPressNothing()
    {
        var message = Open("one green button");
        // Ten keys take 5.5 seconds, far longer than the quiet time, yet none gets through because
        // each refused key starts the wait again.
        for (var i = 0; i < 10; i++)
            PressAfter(0.4);
        Assert.Equal(0, message.Presses);
        Game.Play(1);
        // A key that presses nothing itself also starts the wait again, although a full second of
        // quiet went before it.
        Game.Press(Key.Other);
        PressAfter(0.4);
        Assert.Equal(0, message.Presses);

        var button = message.FindAll<Button>().Single();
        // Each change comes after more than a second of quiet, so only the change can be what
        // stops the key. Setting the same tone again counts, and so does a request to open the
        // popup that is already there.
        foreach (var change in new Action[]
        {
            () => button.Label.SetText("Buy for 300"),
            () => button.Recolor(Tone.Green),
            () => message.Sheet.Offset = new Vector2(0, 200),
            () => Finish(Coordinator.OpenPopup<Message>()),
        })
        {
            Game.Play(1);
            change();
            PressAfter(0.5);
            Assert.Equal(0, message.Presses);
        }

        // With the 0.15 seconds after the last key this makes 0.85 seconds of quiet, which is
        // enough.
        PressAfter(0.7);
        Assert.Equal(1, message.Presses);
    }

    [Fact]
    public void WhatHasJustComeToLightIsNotPressed()
    {
        var message = Open("one green button");
        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        // The message lay open for these two seconds but was covered, so they don't count: its
        // quiet time begins when the question closes.
        Game.Play(2);
        Coordinator.ClosePopup(question);
        PressAfter(0.5);
        Assert.Equal(0, message.Presses);
        PressAfter(0.7);
        Assert.Equal(1, message.Presses);
    }

    [Fact]
    public void AFieldHasNoFocusWhileItIsBehindAPopupButKeepsItBehindABannerOrALoading()
    {
        var page = Finish(Coordinator.OpenPopup<Message>())!;
        var field = page.Sheet.Add(new TextField { Height = 100 });
        field.Focus();
        Game.Play(0.5);
        Finish(Coordinator.OpenPopup<DynamicNotificationPopup>())!.ShowNotif("Sara is here", null);
        LoadingPopup.Instance!.Show(LoadingSource.Popup);
        // The loading lies over the page here, so this press must not take the focus from the
        // field, and the letter typed next still arrives.
        Game.Press(Game.CanvasSize / 2);
        Game.Type("a");
        LoadingPopup.Instance.HideAll();

        var question = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        // Confirming the question raises the page's counter, which shows below that Enter went to
        // the question and not to the field behind it.
        question.Initialize("?", () => page.Presses++);
        Game.Play(1);
        // A loading that lies over both doesn't give it back.
        LoadingPopup.Instance.Show(LoadingSource.Popup);
        Game.Play(1);
        Assert.Null(Game.Input.Focus);
        LoadingPopup.Instance.HideAll();
        PressAfter(0.7);
        Assert.Equal(("a", 1), (field.Text, page.Presses));
        // The second half of a double press isn't meant for the field.
        Game.Press(Key.Enter);
        Game.Type("b");
        Assert.Equal("ab", field.Text);
    }
}
