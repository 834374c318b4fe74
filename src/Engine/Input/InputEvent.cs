using System.Numerics;

namespace Brelta.Engine;

/// <summary>What the player did, as the window or a test reports it. Positions are in canvas units.</summary>
public abstract record InputEvent;

/// <param name="Pointer">0 for the mouse, another number for each finger.</param>
public sealed record PointerDown(long Pointer, Vector2 Position) : InputEvent;

public sealed record PointerMove(long Pointer, Vector2 Position) : InputEvent;

/// <param name="Cancelled">The system took the pointer away: nothing was pressed.</param>
public sealed record PointerUp(long Pointer, Vector2 Position, bool Cancelled = false) : InputEvent;

/// <summary>The window lost the focus, and may not hear of a pointer that goes up.</summary>
public sealed record PointersLost : InputEvent;

/// <param name="Way">In canvas units; positive when the content should move down or right.</param>
public sealed record Wheel(Vector2 Position, Vector2 Way) : InputEvent;

public sealed record KeyDown(Key Key, Modifiers Modifiers = Modifiers.None) : InputEvent;

/// <summary>Finished text, from a keyboard or an input method.</summary>
public sealed record TextTyped(string Text) : InputEvent;

/// <summary>Text that an input method still works on; an empty one ends it.</summary>
public sealed record TextComposing(string Text, int Cursor) : InputEvent;

/// <summary>Keys that do something other than typing a text. A held one that acts only once goes on as <see cref="Other"/>, like all letters.</summary>
public enum Key { Back, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, A, C, V, X, Y, Z, Other }

[Flags]
public enum Modifiers
{
    None = 0,
    Shift = 1,

    /// <summary>The key for commands: Control, or Command on a Mac.</summary>
    Control = 2,

    Alt = 4,

    /// <summary>The key for the system's own commands: Windows, or Control on a Mac.</summary>
    System = 8,
}
