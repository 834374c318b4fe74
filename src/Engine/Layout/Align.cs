namespace Brelta.Engine;

/// <summary>Where a container puts what is smaller than the room for it.</summary>
public enum Align
{
    /// <summary>Above, or where reading begins.</summary>
    Start,
    Center,
    End,

    /// <summary>Along a row or column: the free room goes between the children. Across it: they fill the room, and those with a length of their own stand in the middle.</summary>
    Fill,
}
