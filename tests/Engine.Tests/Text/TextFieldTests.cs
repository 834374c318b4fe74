/*
 * Drives a text field as a player would, with keys, typed text, the clipboard and presses at
 * points of the screen, and compares its text, caret and selection. Open makes the focused field
 * that most tests start from, and Described turns its state into one string with "|" for the caret
 * and brackets for a selection. The list of changes collects what Changed tells, so a test can
 * also show that something was not told. Many cases mix Persian and Latin, where the order in the
 * text and the order on the screen differ.
 */
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class TextFieldTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly List<string> changes = [];

    public void Dispose() => host.Dispose();

    TextField Open(string text = "", bool persian = false)
    {
        // The direction is set before the field exists. Its text is given before the handler is
        // added, so the list of changes starts empty.
        host.RightToLeft = persian;
        var field = host.Root.Add(new TextField { Text = text, Place = Place.TopStart(600, 60, 40, 40) });
        field.Changed += changes.Add;
        field.Focus();
        host.Press(Key.End);
        return field;
    }

    /// <summary>
    /// In "Lws Ls" the first key selects "two" and the second adds the space. An arrow without
    /// Shift drops the selection and goes to the edge it points to: left is the start in English
    /// and the end in Persian. Digits run from left to right even in Persian, so there L steps back
    /// over the last one.
    /// </summary>
    [Theory]
    // "|" is the caret, "[" and "]" the selection; L and R are the arrow keys, w with Control, s with Shift.
    [InlineData("one two|", "L L", "one t|wo")]
    [InlineData("one two|", "Lw", "one |two")]
    [InlineData("one two|", "Lws Ls", "one[ two]")]
    [InlineData("one two|", "Lws L", "one |two")]
    [InlineData("یک دو|", "R", "یک د|و")]
    [InlineData("یک دو|", "Rws L", "یک دو|")]
    [InlineData("یک دو|", "Rw Rw Lw", "یک| دو")]
    [InlineData("Ali خرید|", "Home L", "A|li خرید")]
    [InlineData("👨‍👩‍👧a|", "L L", "|👨‍👩‍👧a")]
    [InlineData("۰۹۱۲ ۱۲۳|", "L", "۰۹۱۲ ۱۲|۳")]
    public void ArrowsGoWhereTheyPoint(string before, string keys, string after)
    {
        // The range includes the Persian digits, so the row of digits alone also runs from right
        // to left.
        var field = Open(before.Replace("|", ""), persian: before.Any(letter => letter is >= '\u0600' and <= '\u06FF'));
        foreach (var key in keys.Split(' '))
        {
            var modifiers = (key.EndsWith('s') ? Modifiers.Shift : 0) | (key.Contains('w') ? Modifiers.Control : 0);
            host.Press(key == "Home" ? Key.Home : key[0] == 'L' ? Key.Left : Key.Right, modifiers);
        }

        Assert.Equal(after, Described(field));
    }

    static string Described(TextField field)
    {
        var (from, to) = field.Selection;
        // The closing bracket goes in first; the other way round, the opening one would shift its
        // place by one.
        return from == to ? field.Text.Insert(from, "|") : field.Text.Insert(to, "]").Insert(from, "[");
    }

    [Fact]
    public void EditingTellsOfEveryChangeAndCanBeTakenBack()
    {
        var field = Open("سلام", persian: true);
        // A whole typed text is told as one change, while each key after it is one of its own.
        host.Type(" Ali");
        host.Press(Key.Backspace);
        host.Press(Key.A, Modifiers.Control);
        host.Press(Key.X, Modifiers.Control);
        Assert.Equal("سلام Al", host.Clipboard);
        host.Press(Key.V, Modifiers.Control);
        host.Press(Key.V, Modifiers.Control);
        Assert.Equal(["سلام Ali", "سلام Al", "", "سلام Al", "سلام Alسلام Al"], changes);

        // Four edits came after "سلام Ali", yet three steps back reach it, so two of them share a
        // step. The one step forward below brings back only the Backspace.
        host.Press(Key.Z, Modifiers.Control);
        host.Press(Key.Z, Modifiers.Control);
        host.Press(Key.Z, Modifiers.Control);
        Assert.Equal("سلام Ali", field.Text);
        host.Press(Key.Y, Modifiers.Control);
        Assert.Equal("سلام Al", field.Text);
    }

    [Fact]
    public void TypedCharactersAreCheckedOneByOneAndQuietWritesStayQuiet()
    {
        var field = Open();
        field.MaxLength = 4;
        // The result takes the place of the typed character, here a Persian digit for a Latin one,
        // and '\0' refuses it. Of "1a2\n👍345" this leaves five digits, and the limit of 4 drops
        // the last.
        field.Validate = (_, _, letter) => letter is >= '0' and <= '9' ? (char)(letter + '۰' - '0') : '\0';
        host.Type("1a2\n👍345");
        Assert.Equal("۱۲۳۴", field.Text);

        // Write must not raise Changed: this handler would otherwise call itself without end, and
        // "quiet" would be in the list.
        field.Changed += _ => field.Write("quiet");
        host.Press(Key.Backspace);
        Assert.Equal("quiet", field.Text);
        Assert.Equal(["۱۲۳۴", "۱۲۳"], changes);
    }

    [Theory]
    [InlineData("one\r\ntwo \n\nthree\n", null, "[one two three]")]
    [InlineData("\nA1B2 \n", null, "[A1B2]")]
    [InlineData(" and", null, "[ and]")]
    [InlineData("a👨‍👩‍👧", 7, "[a]")]
    [InlineData("a👨‍👩‍👧", 6, "[a👨‍👩‍👧]")]
    [InlineData("a❤️", 13, "[a]")]
    [InlineData("\u200E\u2068A1B2\u2069 \u200B\r\n\u200E", null, "[A1B2]")]
    [InlineData("\u200E one\ttwo", null, "[ one two]")]
    [InlineData("می\u200C", null, "[می\u200C]")]
    public void WhatIsPastedFitsIntoOneLineAndItsLimit(string copied, int? alreadyWritten, string pasted)
    {
        var field = Open();
        host.Clipboard = copied;
        // The family counts as 8 characters, the heart as 2. With 7 of 15 written there is room
        // for 8: "a" fits, but the family doesn't fit into the remaining 7 and is left out whole.
        // With 6 written both go in.
        field.MaxLength = 15;
        field.Text = new string('x', alreadyWritten ?? 0);
        // The paste goes in front of the x's, so cutting them off the end below leaves just what
        // was pasted.
        host.Press(Key.Home);
        host.Press(Key.V, Modifiers.Control);
        Assert.Equal(pasted, $"[{field.Text[..^(alreadyWritten ?? 0)]}]");
    }

    /// <summary>
    /// The second text holds only an invisible character and a line break, so nothing of it is left
    /// to paste. The selection must not be deleted for that.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("\u200B\n")]
    public void PastingNothingLeavesTheSelection(string copied)
    {
        var field = Open("old");
        host.Clipboard = copied;
        host.Press(Key.A, Modifiers.Control);
        host.Press(Key.V, Modifiers.Control);
        Assert.Equal("[old]", Described(field));
    }

    [Theory]
    [InlineData("a❤️", Modifiers.None, "a")]
    [InlineData("a ❤️", Modifiers.Control, "a ")]
    [InlineData("a 👨‍👩‍👧", Modifiers.Control, "a ")]
    [InlineData("می\u200C", Modifiers.None, "می")]
    [InlineData("خانه می\u200Cرود", Modifiers.Control, "خانه ")]
    public void BackspaceTakesAPictureAsAWhole(string before, Modifiers modifiers, string after)
    {
        var field = Open(before);
        host.Press(Key.Backspace, modifiers);
        Assert.Equal(after, field.Text);
    }

    [Fact]
    public void APressOnItsFrameDoesNotLeaveAField()
    {
        var frame = host.Root.Add(new Node { Place = Place.TopStart(800, 100), Blocks = true });
        // The field leaves 100 free at the sides of its frame and 20 above and below. The press at
        // (5, 5) thus hits only the frame, and the one at (5, 105) is just below it.
        var field = frame.Add(new TextField { Place = Place.Fill(100, 20), Text = "half", TakesFrame = true });
        var ended = false;
        field.Ended += _ => ended = true;
        field.Focus();
        host.Press(new Vector2(5, 5));
        Assert.False(ended);
        host.Press(new Vector2(5, 105));
        Assert.True(ended);
    }

    [Theory]
    [InlineData(Modifiers.None, "name", "description", "city", "name")]
    [InlineData(Modifiers.Shift, "name", "city", "description", "name")]
    public void TabLeadsThroughTheFieldsOfOneForm(Modifiers modifiers, params string[] way)
    {
        TextField Named(string name) => new() { Name = name, Height = 60 };
        var name = Named("name");
        var hidden = Named("hidden");
        hidden.Active = false;
        var locked = Named("locked");
        locked.Enabled = false;
        // The way keeps to the form and passes over the hidden and the locked field. Rows inside
        // the form don't matter, and after the last field it starts again at the first.
        var form = new Column { Blocks = true, Children = [new Row { Children = [name] }, hidden, Named("description"), locked, new Row { Children = [Named("city")] }] };
        host.Root.Add(new Column { Place = Place.Fill(), Children = [Named("behind"), form] });
        name.Focus();
        List<string?> been = [name.Name];
        for (var press = 1; press < way.Length; press++)
        {
            host.Press(Key.Tab, modifiers);
            been.Add(host.Input.Focus?.Name);
        }

        Assert.Equal(way, been);
        // Tab moves on and is not written into the field.
        Assert.Equal("", name.Text);
    }

    [Fact]
    public void AnInputMethodShowsItsTextBeforeItIsWritten()
    {
        var field = Open("ab");
        // Text that is still being composed is neither part of Text nor told as a change; only the
        // finished sign is.
        host.Receive(new TextComposing("ni", 2));
        host.PlayFrame();
        Assert.Equal("ab", field.Text);
        host.Type("你");
        Assert.Equal("ab你", field.Text);
        Assert.Equal(["ab你"], changes);
    }

    [Theory]
    [InlineData(Key.Enter, "old new")]
    [InlineData(Key.Back, "old")]
    public void EditingEndsWithTheTextOrTakesItBack(Key key, string kept)
    {
        var field = Open("old");
        List<string> ended = [];
        field.Ended += ended.Add;
        host.Type(" new");
        host.Press(key);
        Assert.Equal([kept], ended);
        Assert.False(field.HasFocus);

        field.Focus();
        // A field that is destroyed while it has the focus also ends, with the text it holds then.
        field.Destroy();
        Assert.Equal([kept, kept], ended);
    }

    [Fact]
    public void PressesAndDragsSelectInMixedText()
    {
        var field = Open("خانه Ali نو", persian: true);
        var right = field.ScreenRect.Right;
        // The field reaches from 40 to 100 down the screen, so 70 is its middle. Persian starts at
        // the right, so a press there goes before the first letter.
        host.Press(new Vector2(right - 2, 70));
        Assert.Equal("|خانه Ali نو", Described(field));
        // The second that passes keeps the next press from counting as the second of a pair; two
        // presses without time between them select a word.
        host.Play(1);

        host.Press(new Vector2(right - 30, 70));
        host.Press(new Vector2(right - 30, 70));
        Assert.Equal("[خانه] Ali نو", Described(field));
        host.Play(1);

        host.Drag(new Vector2(right - 2, 70), new Vector2(right - 590, 70));
        Assert.Equal("[خانه Ali نو]", Described(field));
    }

    [Theory]
    [InlineData(true, "مهمان ۱۲۳۴", "مهمان ۱۲۳۴|", "|مهمان ۱۲۳۴")]
    [InlineData(true, "سلام Ali", "سلام Ali|", "|سلام Ali")]
    [InlineData(true, "۱۲ خانه", "۱۲ خانه|", "|۱۲ خانه")]
    [InlineData(true, "۰۹۱۲ ۱۲۳", "|۰۹۱۲ ۱۲۳", "۰۹۱۲ ۱۲۳|")]
    [InlineData(false, "Ali سلام", "|Ali سلام", "Ali سلام|")]
    [InlineData(true, "", "|", "|")]
    public void APressBesideALineGoesToItsEnd(bool persian, string text, string left, string right)
    {
        var field = Open(text, persian);
        // Centered text leaves free room on both sides, so presses 5 from the edges land beside
        // it.
        field.Align = TextAlign.Center;
        foreach (var (x, seen) in new[] { (field.ScreenRect.X + 5, left), (field.ScreenRect.Right - 5, right) })
        {
            // The left side is the end of a Persian line and the start of an English one. Digits
            // alone run from left to right, so for them the sides are swapped even in a Persian
            // field.
            host.Press(new Vector2(x, 70));
            Assert.Equal(seen, Described(field));
            host.Press(new Vector2(x, 70));
            host.Play(1);
        }
    }

    [Fact]
    public void TheCaretIsSeenAtTheEndOfTheLineUntilThePlayerTypes()
    {
        // Down stays in the column in which the caret was seen.
        var field = Open("خانه Ali\nخانه Ali", persian: true);
        field.Multiline = true;
        field.Place = Place.TopStart(600, 300, 40, 40);
        host.Press(Key.Home, Modifiers.Control);
        // In this line the end of the text is at the far left, though the last Latin letter has
        // its end on the right of its word. After End the caret is seen at the far left, and
        // copying doesn't change that.
        host.Press(Key.End);
        host.Press(Key.C, Modifiers.Control);
        host.Press(Key.Down);
        Assert.Equal("خانه Ali\nخانه Ali|", Described(field));
        host.Press(Key.Up);
        host.Type("i");
        // After typing, the caret is seen right behind the new letter, at the right edge of the
        // Latin word. Below that point the second line has the place between the space and "Ali".
        host.Press(Key.Down);
        Assert.Equal("خانه Alii\nخانه |Ali", Described(field));
    }

    [Fact]
    public void SeveralLinesAreWalkedUpAndDown()
    {
        // The line break at the end makes an empty third line, in which the caret can stand.
        var field = Open("one\ntwo\n");
        field.Multiline = true;
        field.Place = Place.TopStart(600, 300, 40, 40);
        host.Press(Key.End, Modifiers.Control);
        Assert.Equal("one\ntwo\n|", Described(field));
        host.Press(Key.Up);
        Assert.Equal("one\n|two\n", Described(field));
        host.Press(Key.End);
        host.Press(Key.Up);
        Assert.Equal("one|\ntwo\n", Described(field));
        // In a field of several lines Enter writes a line break, where it would end the editing of
        // a single line.
        host.Press(Key.Enter);
        host.Type("x");
        Assert.Equal("one\nx|\ntwo\n", Described(field));
        // The picture is not compared; this only has the field drawn with several lines.
        host.Screenshot(Path.Combine(host.DataFolder, "field.png"));
        // Lines are 57 high here, so 2.5 of them below the top at 40 is the middle of the third
        // line.
        host.Press(new Vector2(42, 40 + 2.5f * 57));
        Assert.Equal("one\nx\n|two\n", Described(field));
    }
}
