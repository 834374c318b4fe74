namespace Brelta.Client;

/// <summary>Holds a tile in front of its neighbours while a step of the tutorial is about it.</summary>
[Spare]
public sealed class TutorialTileHighlighter : Node
{
    public Tile? tile;

    public void Highlight() => tile?.BringVisualToFront();

    public void Restore() => tile?.RestoreVisualOrder();
}
