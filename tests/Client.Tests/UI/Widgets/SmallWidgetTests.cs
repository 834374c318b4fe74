/*
 * Checks small widgets on a headless host: a button that opens a popup by name, an object spun by
 * dragging, a label bound to a text key and an animated jump in a list. Each test adds its widget
 * to the root, acts on it and lets time pass before it looks.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class SmallWidgetTests : IDisposable
{
    readonly HeadlessHost game = new(seed: 1);

    /// <summary>
    /// Button is a real class but no popup, so it is refused like an unknown name. A refusal must
    /// log the name in quotes.
    /// </summary>
    [Theory]
    [InlineData("BanRulePopup", true)]
    [InlineData("Button", false)]
    [InlineData("Nothing", false)]
    public void AButtonOpensAScreenByItsNameAndNothingElse(string name, bool opens)
    {
        game.Root.Add(new SceneUI());
        var button = game.Root.Add(new Button("common.yes", Tone.Green) { Place = Place.Center(300, 124) });
        button.Add(new OpenUIElementButton { elementName = name, uIType = OpenUIElementButton.UIType.Popup });
        game.Press(button);
        game.Play(1);
        Assert.Equal(opens, game.Root.Find<BanRulePopup>() is not null);
        Assert.Equal(!opens, game.Lines.Any(line => line.Text.Contains($"\"{name}\"")));
    }

    [Fact]
    public void ADraggedThingSpinsOnAndComesToRest()
    {
        var thing = game.Root.Add(new RotateObject { Place = Place.Center(400, 400) });
        game.Drag(new Vector2(400, 960), new Vector2(700, 960));
        var letGo = thing.Angles;
        game.Play(3);
        var rest = thing.Angles;
        game.Play(1);
        // X must go on falling after the release; two equal readings one second apart then prove
        // that the spin has ended.
        Assert.True(rest.X < letGo.X);
        Assert.Equal(rest, thing.Angles);
    }

    [Fact]
    public void ABoundLabelFollowsTheLanguage()
    {
        var label = game.Root.Add(new Label());
        label.Add(new LocalizeTmpText(label)).SetLocalizedText("common.yes");
        Assert.True(LocalizationManager.ContainsRtlLetter($"<b>{label.Text}</b>"));
        LocalizationManager.SyncAccountRegionFromPlayerMeta("en");
        Assert.Equal("Yes", label.Text);
        // Letters inside a tag do not count as right-to-left text, and neither do Persian digits.
        Assert.False(LocalizationManager.ContainsRtlLetter("<سلام>Yes ۱۲"));
    }

    [Fact]
    public void AJumpToTheFootOfAListScrollsItToItsEnd()
    {
        var list = game.Root.Add(new ScrollView { Children = [new Node { Height = 5000 }] });
        var jump = list.Add(new UIAnimation { Enter = new() { Type = UIAnimation.UIAnimationType.ScrollVerticalJump, Ease = Ease.Linear, EndValue = 0, Duration = 0.2 } });
        Host.Run(jump.Play);
        game.Play(0.5);
        // The two scales run in opposite directions: EndValue 0 means the foot of the list, where
        // Share is 1.
        Assert.Equal(1, list.Share);
    }

    public void Dispose() => game.Dispose();
}
