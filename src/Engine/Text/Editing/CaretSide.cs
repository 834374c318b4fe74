namespace Brelta.Engine;

/// <summary>Beside what the caret is seen. Where directions meet, one place in the text has several places in its line.</summary>
enum CaretSide
{
    /// <summary>The letter that was written last.</summary>
    Written,

    /// <summary>The letter after it.</summary>
    Next,

    /// <summary>The whole line, of which the place is the start or the end.</summary>
    Line,
}
