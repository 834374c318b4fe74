namespace Brelta.Client;

/// <summary>Where the lines of the event log appear: on the board, in the upper part of its field.</summary>
public sealed class LogsSpot : Node
{
    public LogsSpot() => Place = Place.Center(640, 110, y: -262);
}
