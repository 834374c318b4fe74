namespace Brelta.Engine;

/// <summary>Takes the room that is left over in a row or column, and so pushes the others apart.</summary>
public sealed class Spacer : Node
{
    public Spacer() => Grow = 1;
}
