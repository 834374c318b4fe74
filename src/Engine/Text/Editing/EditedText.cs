using System.Globalization;

namespace Brelta.Engine;

/// <summary>A text with a caret and a selection, and how keys change them. Knows nothing of how it looks.</summary>
sealed class EditedText
{
    const int UndoSteps = 100;

    /// <summary>Makes a picture of the sign before it, such as a heart.</summary>
    public const char InColor = '\uFE0F';

    readonly record struct State(string Text, int Caret, int Anchor);

    readonly List<State> undo = [];
    readonly List<State> redo = [];
    bool isTyping;

    public string Text { get; private set; } = "";

    /// <summary>Before which character typed text goes.</summary>
    public int Caret { get; private set; }

    /// <summary>Where the selection began; the caret is its other end.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => Text[Start..End];

    /// <summary>Another text from outside. The caret stays where it was if there still is such a place.</summary>
    public void Write(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
        isTyping = false;
    }

    public void MoveTo(int caret, bool select = false)
    {
        Caret = Math.Clamp(caret, 0, Text.Length);
        if (!select)
            Anchor = Caret;
        isTyping = false;
    }

    public void Select(int from, int to)
    {
        MoveTo(from);
        MoveTo(to, select: true);
    }

    public void Insert(string text)
    {
        RemoveSelection();
        // What is typed in one go is undone in one go.
        if (!isTyping)
            Remember();
        Text = Text.Insert(Caret, text);
        Caret = Anchor = Caret + text.Length;
        isTyping = true;
    }

    /// <summary>Removes the selection, so that a text can be typed in its place; both are undone in one go.</summary>
    public void RemoveSelection()
    {
        if (!HasSelection)
            return;
        Remember();
        Text = Text.Remove(Start, End - Start);
        Caret = Anchor = Start;
        isTyping = true;
    }

    /// <summary>Removes the selection, or else what lies between the caret and another place.</summary>
    public void RemoveTo(int place)
    {
        if (!HasSelection)
            MoveTo(place, select: true);
        RemoveSelection();
        isTyping = false;
    }

    public void Undo() => Swap(undo, redo);

    public void Redo() => Swap(redo, undo);

    void Swap(List<State> from, List<State> to)
    {
        if (from.Count == 0)
            return;
        to.Add(new State(Text, Caret, Anchor));
        (Text, Caret, Anchor) = from[^1];
        from.RemoveAt(from.Count - 1);
        isTyping = false;
    }

    void Remember()
    {
        redo.Clear();
        undo.Add(new State(Text, Caret, Anchor));
        if (undo.Count > UndoSteps)
            undo.RemoveAt(0);
    }

    /// <summary>The next place for a caret: after a whole letter with its marks.</summary>
    public int Next(int from) => from >= Text.Length ? from : from + StringInfo.GetNextTextElementLength(Text, from);

    public int Previous(int from)
    {
        var before = 0;
        for (var at = 0; at < from; at = Next(at))
            before = at;
        return before;
    }

    /// <summary>Up to where Backspace removes: a mark or joiner goes alone, so that a mistake costs no letter, but a picture goes as a whole.</summary>
    public int BeforeBackspace(int from)
    {
        var previous = Previous(from);
        return from > 0 && !IsPicture(Text.AsSpan(previous, from - previous)) ? from - 1 : previous;
    }

    /// <summary>Whether a sign may only be written and removed as a whole: half of it would be another one.</summary>
    public static bool IsPicture(ReadOnlySpan<char> sign) => sign.ContainsAnyInRange('\uD800', '\uDFFF') || sign.Contains(InColor);

    /// <summary>The end of the word at or after a place.</summary>
    public int WordEnd(int from)
    {
        while (from < Text.Length && !IsInWord(from))
            from = Next(from);
        while (from < Text.Length && IsInWord(from))
            from = Next(from);
        return from;
    }

    /// <summary>The start of the word at or before a place.</summary>
    public int WordStart(int from)
    {
        while (from > 0 && !IsInWord(Previous(from)))
            from = Previous(from);
        while (from > 0 && IsInWord(Previous(from)))
            from = Previous(from);
        return from;
    }

    /// <summary>Selects the word at a place, or the single sign that stands there.</summary>
    public void SelectWord(int at)
    {
        if (at < Text.Length && IsInWord(at))
            Select(WordStart(Next(at)), WordEnd(at));
        else if (at > 0 && IsInWord(Previous(at)))
            Select(WordStart(at), at);
        else
            Select(at, Next(at));
    }

    // The joiner that keeps two parts of a Persian word apart belongs to it.
    bool IsInWord(int at) => char.IsLetterOrDigit(Text[at]) || Text[at] is '\u200C' or '_' || IsPicture(Text.AsSpan(at, Next(at) - at));
}
