/*
 * Sends presses, drags, single pointer events and keys into a headless host and checks which nodes
 * answer. Nodes made by Button write their names into the shared list pressed, so its content
 * shows who was reached and in which order. After Receive the tests play a frame before they look
 * at the outcome, while Press, Drag and Type need none. xUnit makes a new instance for each test,
 * so host and list start fresh.
 */
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class InputTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly List<string> pressed = [];

    public void Dispose() => host.Dispose();

    Node Button(string name, Place place, Node? parent = null) =>
        (parent ?? host.Root).Add(new Node { Name = name, Place = place, Pressed = () => pressed.Add(name) });

    [Fact]
    public void APressReachesTheFrontMostNodeThroughTurnsScalesAndClips()
    {
        Button("below", Place.Fill());
        // At half size the board covers 440 to 640 by 860 to 1060. The tile's middle lies 150 left
        // of and 150 above the board's own, which the scale makes 75 and the turn brings to (75,
        // -75).
        var board = host.Root.Add(new Node { Place = Place.Center(400, 400), Turn = 90, Scale = new Vector2(0.5f), Clips = true });
        // In the board's upper left corner, which the turn brings to the upper right.
        Button("tile", Place.TopStart(100, 100), board);
        Button("behind", Place.TopStart(100, 100), board).Layer = -1;
        // Its middle would appear at (75, -150) from the board's, where the third press goes. The
        // board clips it there, so the press falls through to "below".
        Button("cut off", Place.TopStart(100, 100, -150), board);
        // Has no handler, so it must not keep presses from the tile although it was added last.
        board.Add(new Node { Name = "picture" });

        var middle = new Vector2(540, 960);
        host.Press(middle + new Vector2(75, -75));
        host.Press(middle - new Vector2(75, 75));
        host.Press(middle + new Vector2(75, -150));
        Assert.Equal(["tile", "below", "below"], pressed);
    }

    [Fact]
    public void APressIsGivenUpWhenThePointerLeavesButNotWhenTheNodeDoes()
    {
        var button = Button("button", Place.TopStart(200, 100));
        host.Drag(new Vector2(50, 50), new Vector2(50, 400));
        Assert.Empty(pressed);
        Assert.False(button.IsHeld);

        // Here the button slides away from under a resting finger, and the press still counts.
        button.MoveBy(new Vector2(0, 500), 0.05);
        host.Press(new Vector2(50, 50));
        Assert.Equal(["button"], pressed);
    }

    [Fact]
    public void SeveralFingersPressAtOnce()
    {
        Button("left", Place.TopStart(100, 100));
        var right = Button("right", Place.TopStart(100, 100, 200));
        host.Receive(new PointerDown(1, new Vector2(50, 50)));
        host.Receive(new PointerDown(2, new Vector2(250, 50)));
        host.Receive(new PointerUp(1, new Vector2(50, 50)));
        host.PlayFrame();
        Assert.True(right.IsHeld);
        // A cancelled release ends the hold without a press, so "right" stays out of the list.
        host.Receive(new PointerUp(2, new Vector2(250, 50), Cancelled: true));
        host.PlayFrame();
        Assert.Equal(["left"], pressed);
        Assert.False(host.Input.IsDown);
    }

    [Fact]
    public void AWindowThatLosesTheFocusLetsGoOfWhatIsHeldAndOfNothingElse()
    {
        var button = Button("talk", Place.TopStart(100, 100));
        var field = host.Root.Add(new Field { Place = Place.TopStart(100, 100, 200), Blocks = true });
        host.Receive(new PointerDown(0, new Vector2(50, 50)));
        host.PlayFrame();
        host.Input.Focus = field;
        host.Receive(new PointersLost());
        host.PlayFrame();
        Assert.False(button.IsHeld);
        Assert.False(host.Input.IsDown);
        Assert.Equal(field, host.Input.Focus);
        // The late release of a pointer that was already lost must not press the button.
        host.Receive(new PointerUp(0, new Vector2(50, 50)));
        host.PlayFrame();
        Assert.Empty(pressed);
    }

    [Fact]
    public void ATestCannotPressWhatAPlayerCannot()
    {
        var popup = host.Root.Add(new Node { Name = "Popup" });
        var button = Button("Buy", Place.TopStart(200, 100), popup);
        // Press with a node throws when a player could not reach that node, and the message gives
        // the reason.
        string Refusal() => Assert.Throws<InvalidOperationException>(() => host.Press(button)).Message;

        popup.Active = false;
        Assert.Equal("Buy can't be pressed: Popup, in which it stands, is hidden.", Refusal());
        popup.Active = true;
        var cover = host.Root.Add(new Node { Name = "Loading", Blocks = true });
        Assert.Equal("Buy can't be pressed: Loading covers it.", Refusal());
        cover.Destroy();
        button.Offset = new Vector2(0, -500);
        Assert.StartsWith("Buy can't be pressed: it is outside the canvas", Refusal());
        button.Offset = Vector2.Zero;
        // The label has no handler, so the press goes up to the button around it.
        host.Press(button.Add(new Node { Name = "label" }));
        Assert.Equal(["Buy"], pressed);
    }

    sealed class Field : Node
    {
        public string Text { get; private set; } = "";

        protected override void OnPressed() => Host.Input.Focus = this;

        /// <summary>
        /// Takes text only. For other input it returns false, which leaves the Back key to the
        /// host's Back event.
        /// </summary>
        protected override bool OnKeys(InputEvent input)
        {
            if (input is TextTyped typed)
                Text += typed.Text;
            return input is TextTyped;
        }
    }

    [Fact]
    public void KeysGoToTheFocusAndTheBackKeyToWhoeverWantsIt()
    {
        var field = host.Root.Add(new Field { Place = Place.TopStart(100, 100), Blocks = true });
        host.Input.Back += () => pressed.Add("back");
        host.Press(field);
        host.Type("سلام");
        host.Press(Key.Back);
        Assert.Equal("سلام", field.Text);
        Assert.Equal(["back"], pressed);

        // While the guard stands, a press elsewhere leaves the focus with the field. Once it is
        // gone, the same press clears the focus, and typing throws.
        var guard = host.Root.Add(new Node { Blocks = true, BlocksOnlyPresses = true });
        host.Press(new Vector2(500, 500));
        Assert.Equal(field, host.Input.Focus);
        guard.Destroy();
        host.Press(new Vector2(500, 500));
        Assert.Null(host.Input.Focus);
        Assert.Throws<InvalidOperationException>(() => host.Type("x"));
    }

    [Fact]
    public void ReturnAndSpaceConfirmOnlyAloneAndWithoutAFocus()
    {
        var field = host.Root.Add(new Field { Place = Place.TopStart(100, 100), Blocks = true });
        host.Input.Confirmed += () => pressed.Add("confirmed");
        host.Input.Focus = field;
        host.Press(Key.Space);
        // A focus that counts as hidden no longer holds Space and Enter back, so the next two
        // presses confirm. The Space before, those with a modifier and Key.Other do not.
        host.Input.IsHidden = (node, _) => node == field;
        host.Press(Key.Space);
        host.Press(Key.Enter);
        foreach (var modifier in Enum.GetValues<Modifiers>().Where(modifier => modifier != Modifiers.None))
            host.Press(Key.Space, modifier);
        host.Press(Key.Other);
        Assert.Equal(["confirmed", "confirmed"], pressed);
    }

    /// <param name="meanwhile">What happens while something lies in front of the field.</param>
    [Theory]
    [InlineData("nothing", true)]
    [InlineData("a press", true)]
    [InlineData("it goes", false)]
    [InlineData("another field gets the focus", false)]
    public void TheFocusComesBackWhenWhatCameInFrontIsGone(string meanwhile, bool comesBack)
    {
        var field = host.Root.Add(new Field());
        var other = host.Root.Add(new Field());
        host.Input.Focus = field;
        // Makes the field count as covered, so the next frame takes the focus from it. It has to
        // be remembered until the cover is gone, unless the field is hidden or another one gets
        // the focus.
        host.Input.IsHidden = (node, _) => node == field;
        host.PlayFrame();
        Assert.Null(host.Input.Focus);
        if (meanwhile == "a press")
            host.Press(new Vector2(500, 500));
        else if (meanwhile == "it goes")
            field.Active = false;
        else if (meanwhile != "nothing")
            host.Input.Focus = other;
        host.PlayFrame();

        host.Input.IsHidden = (_, _) => false;
        field.Active = true;
        host.PlayFrame();
        Assert.Equal(comesBack, host.Input.Focus == field);
        // A focus cleared by hand is not brought back.
        host.Input.Focus = null;
        host.PlayFrame();
        Assert.Null(host.Input.Focus);
    }

    [Fact]
    public void ATapByAKeyIsSeenAndTakenByWhateverLiesInFront()
    {
        var button = Button("button", Place.TopStart(100, 100));
        host.Input.Tap(button);
        Assert.True(button.IsHeld);
        host.Play(0.2);
        // Lies exactly over the button, so a tap meant for the button lands here.
        Button("cover", Place.TopStart(100, 100));
        host.Input.Tap(button);
        host.Play(0.2);
        Assert.Equal(["button", "cover"], pressed);
    }

    [Fact]
    public void AFailingHandlerIsLoggedAndTheNextPressWorks()
    {
        var button = Button("button", Place.TopStart(100, 100));
        var working = button.Pressed;
        button.Pressed = () => throw new InvalidOperationException("broken");
        host.Press(button);
        button.Pressed = working;
        host.Press(button);
        Assert.Equal(["button"], pressed);
        Assert.Contains(host.Lines, line => line.Level == LogLevel.Error && line.Text.Contains("broken"));
    }
}
