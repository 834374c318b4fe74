namespace Brelta.Server;

[StoredAs("puzzle")]
public sealed class PuzzleProgress : SideGameProgress
{
    /// <summary>Pieces by their place in the picture, row by row. Those that wait to be revealed are among the filled ones.</summary>
    public List<string> filled = [], waiting = [];
}
