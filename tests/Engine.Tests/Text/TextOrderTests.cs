/*
 * Checks where the letters of mixed Persian and Latin text end up on screen: in plain text, around
 * a name put into a sentence, in cut labels and beside emoji, and whether a pressed point and the
 * caret agree. Set picks the reading direction, has the typesetter lay out the text and returns
 * the TextCells filled on the way; FromTheLeft sorts these cells by place and reads them back as a
 * string. Expected strings therefore run from left to right, with Persian words backwards. The
 * label tests compare the Bounds of fitted pieces instead.
 */
using System.Globalization;
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class TextOrderTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The flag alone does not settle the direction: "Level 12!" keeps its sign at the right even
    /// with persian set. Digits keep their order inside a Persian line, but two numbers joined by a
    /// hyphen count as two, so ۳-۲ between Persian words is seen as ۲-۳.
    /// </summary>
    [Theory]
    [InlineData(true, "سلام", "مالس")]
    [InlineData(true, "Ali خانه خرید", "دیرخ هناخ Ali")]
    [InlineData(true, "سکه: ۱۲,۴۵۰ تا", "ات ۱۲,۴۵۰ :هکس")]
    [InlineData(true, "۱۲,۴۵۰", "۱۲,۴۵۰")]
    [InlineData(true, "٠٩١٢ ١٢٣-٤٥", "٠٩١٢ ١٢٣-٤٥")]
    [InlineData(false, "Call ٠٩١٢ ١٢٣", "Call ٠٩١٢ ١٢٣")]
    [InlineData(false, "Ali خانه ١٢ متری", "Ali یرتم ١٢ هناخ")]
    [InlineData(true, "Level 12!", "Level 12!")]
    [InlineData(true, "-50 سکه", "هکس -50")]
    [InlineData(true, "Ali ۵۰ سکه برد", "درب هکس ۵۰ Ali")]
    [InlineData(true, "Ali -۵۰ سکه", "هکس -۵۰ Ali")]
    [InlineData(true, "بازی ۳-۲ شد", "دش ۲-۳ یزاب")]
    [InlineData(true, "آیدیم ali_۲۰۰۰ هست", "تسه ali_۲۰۰۰ میدیآ")]
    [InlineData(false, "Sara bought خانه 12 متری now", "Sara bought یرتم 12 هناخ now")]
    [InlineData(false, "Ali می‌رود", "Ali دوری‌م")]
    [InlineData(false, "سارا won", "won اراس")]
    public void LettersStandInTheOrderInWhichTheyAreRead(bool persian, string text, string seen) =>
        Assert.Equal(seen, FromTheLeft(text, persian));

    /// <summary>
    /// In an English line, a number after Persian letters would by Unicode's rules join their run
    /// and stand at their left. EndPersianRuns has to end the run first, so that 12 stays to the
    /// right of the name before it.
    /// </summary>
    [Theory]
    [InlineData("Hi رضا, 50% off?", "Hi اضر, 50% off?")]
    [InlineData("From سارا احمدی 12 to Ali", "From یدمحا اراس 12 to Ali")]
    [InlineData("Hi رضا ٠٩١٢ ١٢٣", "Hi اضر ٠٩١٢ ١٢٣")]
    [InlineData("ok حتماً", "ok اًمتح")]
    [InlineData("ok میای؟ 2 pm", "ok ؟یایم 2 pm")]
    public void PersianWordsInAnEnglishMessageKeepTheirSignsAndLeaveTheNumberBehindThem(string message, string seen) =>
        Assert.Equal(seen, FromTheLeft(Reading.EndPersianRuns(message), persian: false));

    /// <summary>
    /// The last case shows what a name may not bring along: its direction mark and its line break
    /// each come out as a space, hence the two spaces beside Ali and the one after the colon.
    /// </summary>
    [Theory]
    [InlineData(false, "سارا", "{0} paid 50 dravo", "اراس paid 50 dravo")]
    [InlineData(false, "سارا!", "Ali paid {0} 50 dravo", "Ali paid !اراس 50 dravo")]
    [InlineData(true, "Ali<3>", "{0} ۵۰ سکه برد", "درب هکس ۵۰ Ali<3>")]
    [InlineData(true, "سارا", "{0} ۵۰ سکه برد", "درب هکس ۵۰ اراس")]
    [InlineData(false, "★سارا★", "{0} won", "★اراس★ won")]
    [InlineData(false, "بیا 2v2 بزنیم", "You: {0}", "You: مینزب 2v2 ایب")]
    [InlineData(false, "Hi رضا, 50% off?", "You: {0}", "You: Hi اضر, 50% off?")]
    [InlineData(true, "ok میای؟", "شما: {0}", "؟یایم ok :امش")]
    [InlineData(true, "می‌آیی \u2067Ali\n", "{0}: ۲", "۲ : Ali  ییآی‌م")]
    public void ANameLeavesTheSentenceAroundItInOrder(bool persian, string name, string sentence, string seen)
    {
        host.RightToLeft = persian;
        // Name makes the text fit for markup and Unescape turns it back into plain text, so Ali<3>
        // has to come out with its brackets.
        var text = string.Format(CultureInfo.InvariantCulture, sentence, RichText.Name(name));
        Assert.Equal(seen, FromTheLeft(RichText.Unescape(text), persian));
    }

    string FromTheLeft(string text, bool persian)
    {
        var (cells, _) = Set(text, persian);
        // Leading lies right of Trailing in a right-to-left cell, but their sum is twice the
        // middle either way, so one sort serves both directions.
        var letters = cells.All.OrderBy(cell => cell.Leading + cell.Trailing).Select(cell => text[cell.Start..cell.End]);
        // Marks that merely steer the direction have cells too; they are dropped because nobody
        // sees them.
        return string.Concat(letters.Where(letter => letter[0] is not ('\u061C' or '\u200E' or (>= '\u2066' and <= '\u2069'))));
    }

    [Theory]
    [InlineData(true, "salam khoobi chetori", false)]
    [InlineData(true, "سلام خوبی salam khoobi", true)]
    [InlineData(false, "salam khoobi chetori", false)]
    [InlineData(false, "سلام خوبی چطوری", true)]
    public void DotsStandWhereReadingBreaksOff(bool persian, string message, bool onItsLeft)
    {
        host.RightToLeft = persian;
        // 200 is too narrow for these messages, so the last piece is the dots and the one before
        // it the last text that still fits.
        var pieces = host.Root.Add(new Label(RichText.Name(message))).Fit(new Vector2(200, 60)).Lines[0].Pieces;
        // The side follows the script in which the message begins, not the game's direction: a
        // Latin message in the Persian game still has its dots at the right.
        Assert.Equal(onItsLeft, pieces[^1].Glyphs.Bounds.MidX < pieces[^2].Glyphs.Bounds.MidX);
    }

    [Fact]
    public void ABoldNumberStandsBehindTheLatinWordBeforeIt()
    {
        host.RightToLeft = true;
        // The tags make the number a piece of its own. Pieces are listed in reading order, so [0]
        // is VIP and [^2] the number, which must stand further left in a right-to-left line.
        var pieces = host.Root.Add(new Label("VIP <b>۵۰</b> سکه")).Fit(new Vector2(1000, 60)).Lines[0].Pieces;
        Assert.True(pieces[^2].Glyphs.Bounds.MidX < pieces[0].Glyphs.Bounds.MidX);
    }

    [Fact]
    public void JoinedEmojiStandInAMessageAsInItsPreview()
    {
        host.RightToLeft = false;
        const string message = "ok سلام 👨‍👩‍👧 بیا";
        Assert.Equal(Places(new Label(RichText.Name(message))), Places(new Label(message) { IsVerbatim = true }));

        // Distinct counts pieces with the same left edge once, so the two labels may differ in how
        // many pieces share a place.
        IEnumerable<float> Places(Label label) => host.Root.Add(label).Fit(new Vector2(1000, 60)).Lines[0].Pieces.Select(piece => piece.Glyphs.Bounds.Left).Distinct();
    }

    [Theory]
    [InlineData("Ali خانه ۱۲ متری Sara")]
    [InlineData("سلام Ali, می‌آیی؟")]
    [InlineData("لا office 👨‍👩‍👧!")]
    [InlineData("مهمان ۱۲۳۴")]
    [InlineData("٠٩١٢ ١٢٣")]
    public void TheCaretStandsWhereThePlayerPressed(string text)
    {
        foreach (var persian in new[] { true, false })
        {
            var (cells, width) = Set(text, persian);
            // A caret can stand only at the edge of a cell, so it may be off by half the widest
            // cell, with one unit to spare for rounding.
            var widest = cells.All.Max(cell => Math.Abs(cell.Leading - cell.Trailing));
            for (var x = 0f; x <= width; x += 3)
            {
                var (place, side) = cells.IndexAt(0, x);
                Assert.InRange(cells.Caret(place, side).X, x - widest / 2 - 1, x + widest / 2 + 1);
            }

            foreach (var letter in cells.All)
            {
                // The point is measured from the leading edge, whichever side that is: with
                // Leading 100 and Trailing 80, 0.2 gives 96 and the index before the letter, 0.8
                // gives 84 and the index after it.
                Assert.Equal(letter.Start, cells.IndexAt(0, float.Lerp(letter.Leading, letter.Trailing, 0.2f)).Index);
                Assert.Equal(letter.End, cells.IndexAt(0, float.Lerp(letter.Leading, letter.Trailing, 0.8f)).Index);
            }
        }
    }

    (TextCells Cells, float Width) Set(string text, bool persian)
    {
        var rightToLeft = Reading.IsRightToLeft(text, persian);
        var cells = new TextCells(text, rightToLeft);
        // Only right-to-left text goes through GuideNumbers, while the cells are made from the
        // plain text. FromTheLeft cuts that plain text by their Start and End, so the indices have
        // to fit it.
        var span = new TextSpan(rightToLeft ? Reading.GuideNumbers(text) : text, 38, Weight.Normal);
        return (cells, host.Own<Typesetter>().Set([span], rightToLeft, 1.5f, cells: cells).Size.X);
    }

    /// <summary>
    /// The joined family must be one piece, and a word before it adds just one more; a group broken
    /// at its joiners would raise the count.
    /// </summary>
    [Theory]
    [InlineData("👨‍👩‍👧", 1)]
    [InlineData("سلام 👨‍👩‍👧", 2)]
    public void AGroupOfJoinedEmojiStaysWhole(string text, int parts)
    {
        var layout = host.Own<Typesetter>().Set([new TextSpan(text, 38, Weight.Normal)], rightToLeft: true, 1.5f);
        Assert.Equal(parts, Assert.Single(layout.Lines).Pieces.Length);
    }
}
