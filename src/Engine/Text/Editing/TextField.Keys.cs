using System.Globalization;
using System.Text.RegularExpressions;

namespace Brelta.Engine;

public partial class TextField
{
    string composing = "";
    int composingCursor;

    protected override bool OnKeys(InputEvent input)
    {
        var text = Text;
        var isUsed = true;
        switch (input)
        {
            case TextTyped typed:
                Compose("", 0);
                Type(typed.Text);
                break;
            case TextComposing composition:
                if (composition.Text != "")
                    edited.RemoveSelection();
                Compose(composition.Text, composition.Cursor);
                break;
            case KeyDown key:
                isUsed = Press(key.Key, key.Modifiers);
                break;
        }

        if (!isUsed)
            return false;
        Refresh();
        BlinkAnew();
        if (Text != text)
            Changed?.Invoke(Text);
        return true;
    }

    void Compose(string text, int cursor) => (composing, composingCursor) = (text, Math.Clamp(cursor, 0, text.Length));

    bool Press(Key key, Modifiers modifiers)
    {
        var select = modifiers.HasFlag(Modifiers.Shift);
        var command = modifiers.HasFlag(Modifiers.Control);
        var words = command || modifiers.HasFlag(Modifiers.Alt);
        switch (key)
        {
            case Key.Left or Key.Right:
                // Forward is where reading goes.
                Step(forward: key == Key.Left == ReadsRightToLeft, words, select);
                return true;
            case Key.Up or Key.Down:
                MoveLine(key == Key.Up ? -1 : 1, select);
                return true;
            case Key.Home:
                MoveToLineEnd(command ? 0 : Cells.EndsOf(CaretPlace.Line).First, select);
                return true;
            case Key.End:
                MoveToLineEnd(command ? Text.Length : Cells.EndsOf(CaretPlace.Line).Last, select);
                return true;
            case Key.Backspace:
                edited.RemoveTo(words ? edited.WordStart(edited.Caret) : edited.BeforeBackspace(edited.Caret));
                return true;
            case Key.Delete:
                edited.RemoveTo(words ? edited.WordEnd(edited.Caret) : edited.Next(edited.Caret));
                return true;
            case Key.Enter when Multiline:
                Type("\n");
                return true;
            case Key.Enter:
                Host.Input.Focus = null;
                return true;
            case Key.Tab:
                FocusNext(select ? -1 : 1);
                return true;
            case Key.Back when !IsInFront:
                return false;
            case Key.Back:
                edited.Write(before);
                Host.Input.Focus = null;
                return true;
            case Key.A when command:
                SelectAll();
                return true;
            case Key.C or Key.X when command:
                if (edited.HasSelection)
                    Host.Clipboard = edited.Selected;
                if (key == Key.X)
                    edited.RemoveTo(edited.Caret);
                return true;
            case Key.V when command:
                Type(Cleaned(Host.Clipboard));
                return true;
            case Key.Y when command:
            case Key.Z when command && select:
                edited.Redo();
                return true;
            case Key.Z when command:
                edited.Undo();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Leads to the next field of the same form, and from the last to the first. A form is what keeps presses from going through it.</summary>
    void FocusNext(int step)
    {
        var form = Parent;
        while (form is { Blocks: false })
            form = form.Parent;
        if (form is null)
            return;
        var fields = form.FindAll<TextField>().Where(field => field is { ActiveInTree: true, Enabled: true }).ToList();
        fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count].Focus();
    }

    /// <summary>Whether nothing lies over it, which the back key would mean instead.</summary>
    bool IsInFront => Host.Input.NodeAt(ScreenRect.Center, forPress: false) == this;

    void Step(bool forward, bool words, bool select)
    {
        var caret = edited.Caret;
        if (edited.HasSelection && !select && !words)
            edited.MoveTo(forward ? edited.End : edited.Start);
        else if (forward)
            edited.MoveTo(words ? edited.WordEnd(caret) : edited.Next(caret), select);
        else
            edited.MoveTo(words ? edited.WordStart(caret) : edited.Previous(caret), select);
    }

    /// <summary>
    /// A copied text without what came along: the unseen marks around it and the line break behind a code. Lines are written
    /// side by side where there is only one.
    /// </summary>
    string Cleaned(string copied)
    {
        var text = Edges().Replace(copied.ReplaceLineEndings("\n").Replace('\t', ' '), edge => string.Concat(edge.Value.Where(char.IsWhiteSpace)));
        return !Multiline && text.Contains('\n')
            ? string.Join(' ', text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
            : text;
    }

    /// <summary>
    /// Blanks and unseen marks at the ends of lines. Half-spaces and joiners are not among them: they belong to their word.
    /// Thousands of marks in a row are tried only from the first, or the window would hang.
    /// </summary>
    [GeneratedRegex($@"^[\s{Marks}]+|(?<![\s{Marks}])[\s{Marks}]+$", RegexOptions.Multiline)]
    private static partial Regex Edges();

    const string Marks = @"\u00AD\u061C\u200B\u200E\u200F\u202A-\u202E\u2060-\u2069\uFEFF";

    /// <summary>Writes what was typed or pasted in place of the selection, as far as it is allowed.</summary>
    void Type(string text)
    {
        var signs = SignsOf(text.ReplaceLineEndings("\n")).Where(sign => sign == "\n" ? Multiline : !char.IsControl(sign[0]));
        // Whoever copied a picture, or nothing, keeps what is selected.
        if (!signs.Any())
            return;
        edited.RemoveSelection();
        foreach (var sign in signs)
        {
            if (MaxLength is { } max && Text.Length + sign.Length > max)
                return;
            if (Allowed(sign) is { } allowed)
                edited.Insert(allowed);
        }
    }

    /// <summary>Letters and their marks one by one, but a composed picture as a whole: half of it would be another one.</summary>
    static IEnumerable<string> SignsOf(string text)
    {
        for (int at = 0, length; at < text.Length; at += length)
        {
            length = StringInfo.GetNextTextElementLength(text, at);
            if (!EditedText.IsPicture(text.AsSpan(at, length)))
                length = 1;
            yield return text.Substring(at, length);
        }
    }

    string? Allowed(string sign)
    {
        if (Validate is null)
            return sign;
        var text = Text;
        var place = edited.Caret;
        foreach (var letter in sign)
        {
            var answer = Validate(text, place, letter);
            if (answer == '\0')
                return null;
            text = text.Insert(place++, $"{answer}");
        }

        return text[edited.Caret..place];
    }
}
