/*
 * Checks how text with tags is split into spans, how odd characters are set and how labels
 * measure, wrap, shrink and cut their text. The tag tests call RichText alone. The others put
 * labels under the host's root or use its typesetter, and compare sizes with each other rather
 * than with fixed numbers, so they depend little on the font.
 */
using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Brelta.Engine.Tests;

public sealed class LabelTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The spans are joined by "|". Half of the base size 40 gives the 20 in the second row. A
    /// closing tag without an opening one vanishes, while a tag with a value that isn't accepted
    /// stays as text.
    /// </summary>
    [Theory]
    [InlineData("a <b>b</b> c", "a |b*| c")]
    [InlineData("<color=#FF0000>یک <size=50%>دو</size></color> سه", "یک  #FF0000|دو #FF0000 20| سه")]
    [InlineData("<3 a < b > c </b>", "<3 a < b > c ")]
    [InlineData("<size=999999>x</size> <color=red>", "<size=999999>x| <color=red>")]
    public void TagsAreReadAndEverythingElseStaysText(string text, string spans) =>
        Assert.Equal(spans, string.Join("|", RichText.Parse(text, 40, Weight.Normal).Select(Described)));

    /// <summary>
    /// Only what differs from the base is added: a star for bold, the color in hex, and the size
    /// unless it is 40.
    /// </summary>
    static string Described(TextSpan span) =>
        span.Text + (span.Weight == Weight.Bold ? "*" : "") + (span.Color is { } color ? $" #{color.R:X2}{color.G:X2}{color.B:X2}" : "") + (span.Size != 40 ? $" {span.Size}" : "");

    [Fact]
    public void APlayersNameIsNeverTakenForTags()
    {
        const string name = "<size=900>Ali7۷٧</size>";
        // One span with the same text and the size 40 shows that the tag in the name did nothing,
        // and that the escaping leaves no trace.
        var span = Assert.Single(RichText.Parse(RichText.Escape(name), 40, Weight.Normal));
        Assert.Equal(name, span.Text);
        Assert.Equal(40f, span.Size);
    }

    [Theory]
    [InlineData("half an emoji \uD83D")]
    [InlineData("\u2068 \n\u2069 a turn that never ends")]
    [InlineData("\u2067Ali\n\u2069 \u2066a\u2067b\u2069\u2029\u2069")]
    [InlineData("\0\t\uFFFF\r\n")]
    [InlineData("a\u0085\u0085\u200Dab")]
    public void OddTextsOfPlayersCanBeSet(string text)
    {
        // A width of 20 forces breaks wherever they are possible, also between marks of direction
        // that belong together.
        var layout = host.Root.Add(new Label(text) { Wrap = true }).Fit(new Vector2(20, 200));
        Assert.True(layout.Size.Y > 0);
    }

    [Theory]
    [InlineData("‼\uFE0F", true)]
    [InlineData("‼\uFE0F\u20E3", false)]
    [InlineData("‼😀", false)]
    [InlineData("a\uFE0F", false)]
    [InlineData("1\uFE0F", false)]
    public void ASignThatIsMeantInColorIsSetInTheFontForEmojiIfThatHasAllOfIt(string sign, bool isEmoji)
    {
        var typesetter = host.Own<Typesetter>();
        var system = FontFallback.CharacterMatcher;
        // The matcher is static and shared by the whole process, so the finally below has to put
        // the old one back.
        FontFallback.CharacterMatcher = new BoldForEmoji(system);
        try
        {
            // Only there, the weight of the text around it makes no difference.
            Assert.Equal(isEmoji, WidthOf(Weight.Normal) == WidthOf(Weight.Bold));
        }
        finally
        {
            FontFallback.CharacterMatcher = system;
        }

        // A sign set in the substitute font is equally wide for both weights. One set in the font
        // of its text changes its width with the weight.
        float WidthOf(Weight weight) => typesetter.Set([new TextSpan(sign, 38, weight)], rightToLeft: false, 1.5f).Size.X;
    }

    /// <summary>Our bold font in place of the one for emoji, which not every machine has.</summary>
    sealed class BoldForEmoji(ICharacterMatcher system) : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] languages, int character) =>
            character == '\uFE0F' ? Fonts.Of(Weight.Bold) : system.MatchCharacter(family, weight, width, slant, languages, character);
    }

    [Fact]
    public void ALabelAsksForTheRoomItsTextNeeds()
    {
        Vector2 Measure(Label label, float room = 1000)
        {
            host.Root.Add(label);
            return label.Measure(new Vector2(room, 1000));
        }

        var one = Measure(new Label("بازی"));
        var two = Measure(new Label("بازی بازی"));
        // Two words and a space need a little more than twice the room of one word; 1.9 leaves
        // some slack.
        Assert.True(two.X > 1.9f * one.X);
        Assert.Equal(one.Y, two.Y);
        // Ten less than the line needs is enough to make it wrap into two.
        Assert.Equal(2 * one.Y, Measure(new Label("بازی بازی") { Wrap = true }, two.X - 10).Y);
        Assert.Equal(2 * one.Y, Measure(new Label("بازی\nبازی")).Y);
        // An empty label keeps the height of a line, so a layout doesn't jump when its text
        // arrives.
        Assert.Equal(one.Y, Measure(new Label("")).Y);
        // Only "Baba" goes to the second line, and the space before it doesn't count towards the
        // width.
        Assert.Equal(Measure(new Label("سلام Ali")).X, Measure(new Label("سلام Ali Baba") { Wrap = true }, 200).X);
        // Without wrapping, a label asks for no more than the room it is offered.
        Assert.Equal(50, Measure(new Label("بازی بازی"), 50).X);
    }

    [Theory]
    [InlineData(false, 300, 60, null, 1, true)]
    [InlineData(false, 300, 60, 10f, 1, false)]
    [InlineData(true, 300, 400, null, 4, false)]
    [InlineData(true, 300, 120, null, 2, true)]
    [InlineData(true, 300, 120, 10f, 3, false)]
    public void ATextThatIsTooLongIsBrokenShrunkOrCut(bool wraps, float width, float height, float? smallest, int lines, bool isCut)
    {
        // Without a smallest size the text keeps its size: in 300 by 120 two lines fit and the
        // rest is cut. With 10 as the smallest it shrinks until all of it fits, here in three
        // lines.
        var label = host.Root.Add(new Label("A player who lands on this field has to pay its rent") { Wrap = wraps, MinFontSize = smallest });
        var layout = label.Fit(new Vector2(width, height));
        Assert.Equal(lines, layout.Lines.Count);
        Assert.Equal(isCut, layout.IsCut);
        Assert.InRange(layout.Size.X, width / 2, width + 1);
        Assert.InRange(layout.Size.Y, 10, height * 1.1f);
    }
}
