/*
 * Types into a text field and checks masking of forbidden words, the caret, digits by language and
 * the length limit. Open sets the region and the word list first, then shows a focused field with
 * its counter. Type sends single letters, as masking depends on the moment a word ends, while
 * Game.Type delivers a whole text in one go.
 */
namespace Brelta.Client.Tests.UI;

public sealed class InputFieldTests() : ScreenFixture("Home")
{
    CustomInputField Open(string region = "en", int limit = 20)
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        TextFilter.UpdateList(["ass", "go away"]);
        var counter = new TestScaleFixer(limit);
        var field = new CustomInputField { textScaleFixer = counter, Height = 60 };
        Game.Scenes.Root!.Add(new Column { Place = Place.TopStart(700, 200), Children = [field, counter] });
        field.Focus();
        return field;
    }

    static string Count(CustomInputField field) => field.textScaleFixer!.Find<Label>()!.Text;

    void Type(string letters)
    {
        foreach (var letter in letters)
            Game.Type($"{letter}");
    }

    /// <summary>
    /// Only whole words count, so "assistant" and "class" stay. The final "ass" stays too until
    /// something follows it or Enter is pressed. A phrase of two words becomes a single mask of
    /// three stars.
    /// </summary>
    [Theory]
    [InlineData("assistant", "assistant")]
    [InlineData("class ass", "class ass")]
    [InlineData("an ass, really", "an ***, really")]
    [InlineData("go away now", "*** now")]
    [InlineData("آرش ", "آرش ")]
    public void AWordIsMaskedWhenItIsFinished(string typed, string shown)
    {
        var field = Open();
        var ended = "";
        field.Ended += text => ended = text;
        Type(typed);
        Assert.Equal(shown, field.Text);
        Game.Press(Key.Enter);
        Assert.Equal(TextFilter.Clean(typed), field.GetText());
        Assert.Equal(ended, field.Text);
    }

    [Fact]
    public void ThePlayerGoesOnWhereTheCaretWas()
    {
        var field = Open();
        Type("now");
        Game.Press(Key.Home);
        // The mask is shorter than the words it replaces, so the caret must move back with the
        // text. It ends up before "now", where the x then lands.
        Type("go away, ");
        Assert.Equal("***, now", field.Text);
        Type("x");
        Assert.Equal("***, xnow", field.Text);
    }

    [Fact]
    public void DigitsFollowTheLanguageAndAreReadTheSame()
    {
        var field = Open("fa");
        var told = new List<string>();
        field.OnValueChange(told.Add);
        Game.Type("تیم 12");
        LocalizationManager.SyncAccountRegionFromPlayerMeta("en");
        Assert.Equal("تیم 12", field.Text);
        Assert.Equal("تیم 12", field.GetText());
        // The text came in one go, hence one report, in the Persian digits of that moment. GetText
        // gives Western digits in either language.
        Assert.Equal("تیم ۱۲", Assert.Single(told));
        LocalizationManager.SyncAccountRegionFromPlayerMeta("fa");
        Type(" <3");
        Assert.Equal("تیم 12 <3", field.GetText());
    }

    [Fact]
    public void TheCounterFollowsEveryChangeAndHoldsTheLimit()
    {
        var field = Open(limit: 5);
        // The last three letters are refused with a "Failure" haptic, and the counter turns red
        // for less than 0.9 s.
        Type("12345678");
        Assert.Equal("12345", field.Text);
        Assert.Equal("5", Count(field));
        Assert.Contains("Failure", HapticManager.Felt);
        Game.Play(0.3);
        Assert.Equal(Look.Red, field.textScaleFixer!.Find<Label>()!.Color);
        Game.Play(0.6);
        Assert.Equal(Look.SoftInk, field.textScaleFixer!.Find<Label>()!.Color);
        Game.Press(Key.Backspace);
        Assert.Equal("4", Count(field));
        // A value set by code is masked at once, even its last word, and may exceed the limit: 6
        // characters against 5.
        field.SetValue("an ass");
        Assert.Equal("an ***", field.Text);
        Assert.Equal("6", Count(field));
    }

    [Fact]
    public void AMaskNeverPushesTheTextOverTheLimit()
    {
        var field = Open(limit: 5);
        TextFilter.UpdateList(["xx"]);
        // Two masks of three stars would make 7 characters, so each is cut to the length of its
        // word.
        Game.Type("xx xx");
        Game.Press(Key.Enter);
        Assert.Equal("** **", field.Text);
    }
}
